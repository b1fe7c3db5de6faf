import { Pressable, StyleSheet, Text, View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { NetworkImageUtil, ofWidth } from '@/vesk_base/utils/network_image';
import { BaseState } from '@/vesk_base/widgets/base_state';
import { CustomSpecialTextSpanBuilder } from '@/vesk_im/widgets/special_text/custom_special_text_span_builder';

import { Global } from '../../config/global';
import { KeyboardTextEventBus, KeyboardType } from '../../event/comments/comment_events';
import { openProfile } from '../../utils/open_profile';
import { whenSignedIn } from '../../utils/when_signed_in';
import { CommentFrame, commentStyle, SendButton } from './comment_parts';
import { showKeyboardUpPage } from './keyboard_up_page';
import { sendComment } from './send_comment';

const HINT = '说点什么吧';
const spans = new CustomSpecialTextSpanBuilder();

interface Props {
  /** The case or video whose comments are shown. */
  caseId: number;
  /** Decides the layout: below a case, the bar also has the user's avatar. */
  keyboardType?: KeyboardType;
  showInputAtOnce?: boolean;
  /** The unsent draft. */
  pendingText?: string;
}

/** The bar below comments. It shows the unsent draft; a tap opens the sheet to write in. */
export class CommentKeyboardWidget extends BaseState<Props> {
  private pending: KeyboardTextEventBus | null = null;

  override get isPageObserver() {
    return false;
  }

  private get text() {
    return this.pending?.content ?? this.props.pendingText ?? '';
  }

  override initState() {
    this.on(KeyboardTextEventBus, event => {
      if (event.isFor(this.props.caseId)) this.update(() => (this.pending = event));
    });
  }

  override initData() {
    if (this.props.showInputAtOnce) this.openInput();
  }

  private openInput() {
    const { caseId, keyboardType = KeyboardType.VideoKeyboard } = this.props;
    void showKeyboardUpPage({ caseId, keyboardType, hintText: HINT, pendingText: this.text });
  }

  private readonly tapInput = () => whenSignedIn(() => this.openInput());

  private readonly tapAvatar = () =>
    whenSignedIn(() => openProfile(Global.getLocalUserAccount()!.id!, { canSendMessage: false }));

  private readonly send = () => {
    if (this.pending) sendComment(this.props.caseId, this.pending.content, this.pending.id);
  };

  override render() {
    const isCase = this.props.keyboardType === KeyboardType.CaseKeyboard;
    return (
      <View style={isCase ? styles.caseBar : styles.videoBar}>
        {isCase && this.buildAvatar()}
        <Pressable accessibilityRole="button" onPress={this.tapInput}>
          <CommentFrame>
            <Text numberOfLines={isCase ? 1 : 5} style={[commentStyle(), !this.text && styles.hint]}>
              {spans.build(this.text, commentStyle()) ?? HINT}
            </Text>
          </CommentFrame>
        </Pressable>
        {!isCase && <SendButton isEnabled={!!this.pending?.content} onPress={this.send} />}
      </View>
    );
  }

  private buildAvatar() {
    return (
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="我的主页"
        style={styles.avatar}
        onPress={this.tapAvatar}
      >
        {NetworkImageUtil.loadNetworkImage(Global.getLocalUserAccount()?.avatar, ofWidth(180))}
      </Pressable>
    );
  }
}

const styles = scaledStyles(() => ({
  caseBar: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', height: w(60) },
  videoBar: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    minHeight: w(60),
    maxHeight: 400,
    paddingLeft: w(16),
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: '#EBEBEB',
    backgroundColor: AppColors.white,
  },
  hint: { color: AppColors.grey99 },
  avatar: { width: w(32), height: w(32), marginRight: w(8), overflow: 'hidden', borderRadius: w(16) },
}));
