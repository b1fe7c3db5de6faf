import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { AudioManagerPlugin } from '@/audio_manager/audio_manager_plugin';
import { keepAwake } from '@/platform/device/keep_awake';
import { keyboard } from '@/platform/input/keyboard';
import { LogUtil } from '@/platform/log_util';
import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { OnePress } from '@/vesk_base/utils/one_press';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { BackGuard } from '@/vesk_base/widgets/back_guard';
import { BaseState } from '@/vesk_base/widgets/base_state';
import { DarkBars } from '@/vesk_base/widgets/dark_bars';
import { ProviderWidget, useSelector } from '@/vesk_base/widgets/provider_widget';

import { LiveClosePrivateLiveEvent } from '../../event/channel_event';
import { IMRtcManager } from '../../utils/rtc/im_rtc_manager';
import { askToHangUp } from '../live/ask_to_hang_up';
import { LiveEndPage, LiveEndType } from '../live/live_end_page';
import { LiveBackground } from '../live/live_parts';
import { enterPrivatePage } from './enter_private_page';
import { PrivateChatWidget } from './private_chat_widget';
import { PrivateLiveContentView } from './private_live_content_view';
import { PrivateLiveTitleBarWidget } from './private_live_title_bar_widget';
import { PrivateRoom, type RoomEnd } from './private_room';
import type { PrivateLiveArg } from './routes';

/** The room of a video consultation, as the customer sees it. */
export class PrivateLivePage extends BaseState<{ arg: PrivateLiveArg }> {
  static readonly enterPrivatePage = enterPrivatePage;

  private readonly room = new PrivateRoom(this.props.arg, why => this.onEnd(why));
  private readonly hangingUp = new OnePress();

  override initState() {
    this.addStop(keepAwake());
    AudioManagerPlugin.requestAudioFocus().catch(error => LogUtil.v(error));
    this.addStop(
      keyboard.listen(height => this.room.isCovered || this.room.chat.setKeyboardState(height > 0)),
    );
  }

  override didPushNext() {
    this.room.isCovered = true;
    super.didPushNext();
  }

  override didPopNext() {
    this.room.isCovered = false;
    super.didPopNext();
  }

  private onEnd(why: RoomEnd) {
    if (why === 'noPermission') return this.close();
    const { goBackPath, hostName, hostJobName } = this.props.arg;
    const { hostHeaderImg } = this.room.people;
    const type = why === 'notLiving' ? null : LiveEndType.private;
    const show = () =>
      LiveEndPage.enterLiveEndPage(this.route!, { goBackPath, hostHeaderImg, hostJobName, hostName, type });
    const stack = VeskApplication.routeObserver;
    const isOnTop = () => stack.top === this.route;
    if (isOnTop() || (why !== 'signedOut' && !IMRtcManager.instance.isCalling)) return show();
    // A call or the dialog about the ended session covers the room: show the end page when that has closed.
    this.addStop(stack.addListener(() => isOnTop() && queueMicrotask(() => isOnTop() && show())));
  }

  private readonly userHangUp = async () => {
    if (!(await this.hangingUp.run(askToHangUp))) return;
    this.room.hangUp();
    if (this.props.arg.fromDialog === '1') VeskApplication.eventBus.fire(new LiveClosePrivateLiveEvent());
    this.close();
  };

  override render() {
    return (
      <BackGuard onWillPop={() => false}>
        <DarkBars />
        <ProviderWidget
          model={this.room}
          onModelReady={room => void room.initData()}
          builder={room => <Layers room={room} onClose={this.userHangUp} />}
        />
      </BackGuard>
    );
  }
}

function Layers({ room, onClose }: { room: PrivateRoom; onClose: () => void }) {
  const { arg, chat, people } = room;
  const isEditing = useSelector(chat, it => it.isEditing);
  const { top } = useSafeAreaInsets();
  return (
    <View style={styles.page}>
      <LiveBackground />
      {room.isEnterRoom && <PrivateLiveContentView room={room} />}
      {isEditing && (
        <Pressable
          accessible={false}
          tabIndex={-1}
          style={StyleSheet.absoluteFill}
          onPress={keyboard.dismiss}
        />
      )}
      {!room.isFullScreen && (
        <>
          <View style={[styles.titleBar, { top: top + w(6) }]}>
            <PrivateLiveTitleBarWidget
              cancelBack={onClose}
              hostName={arg.hostName}
              hostJobName={arg.hostJobName ?? ''}
              hostHeaderImg={people.hostHeaderImg}
              members={people.members}
            />
          </View>
          <PrivateChatWidget chat={chat} />
        </>
      )}
    </View>
  );
}

const styles = scaledStyles(() => ({
  page: { flex: 1, justifyContent: 'flex-end', overflow: 'hidden', backgroundColor: AppColors.black },
  titleBar: { position: 'absolute', left: w(12), right: w(12) },
}));
