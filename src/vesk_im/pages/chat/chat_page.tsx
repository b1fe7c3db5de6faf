import { Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { SoundMessageNode } from '@/easy_im/entity/message_node';
import type { LifecycleState } from '@/platform/app/app_life_types';
import { LogUtil } from '@/platform/log_util';
import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';
import { ScrollWatcher } from '@/vesk_base/widgets/scroll_watcher';

import { BusinessType } from '../../config/vesk_im_config';
import { ChatOrderEntity } from '../../entity/chat/chat_order_entity';
import { CustomerChatGioManager } from '../../utils/customer_chat_gio_manager';
import { ChatBottomBar } from '../../widgets/chat_bottom_bar/chat_bottom_bar';
import { ChatBottomBarUtil } from '../../widgets/chat_bottom_bar/chat_bottom_bar_util';
import { ChatMoreGrid } from '../../widgets/chat_bottom_bar/chat_more_grid';
import { ChatVoiceButton } from '../../widgets/chat_bottom_bar/chat_voice_button';
import { VoiceRecording } from '../../widgets/chat_bottom_bar/voice_recording';
import { ChatAppBar } from './app_bar/chat_app_bar';
import { ChatActions } from './chat_actions';
import { ChatEventBinding } from './chat_event_binding';
import { ChatList, scrollToNewest } from './chat_list';
import { type ChatScope, ChatScopeContext, type SendMessageUtil } from './chat_scope';
import { CustomerServiceBar } from './input/customer_service_bar';
import { OrderCardWidget } from './input/order_card_widget';
import { MessagePopMenu } from './menu/message_pop_menu';
import { MessagePopMenuTapUtil } from './menu/message_pop_menu_tap_util';
import { createChatViewModel } from './model/create_chat_view_model';
import type { ChatArg } from './routes';

/** The page of one chat: its messages and the input bar. */
export class ChatPage extends BaseScaffoldState<{ arg: ChatArg }> {
  private readonly model = createChatViewModel(this.props.arg);
  private readonly binding = new ChatEventBinding(this.model);
  private readonly scroll = new ScrollWatcher();

  private readonly sendMessageUtil: SendMessageUtil = {
    sendTextMessage: text => this.showSending(this.model.sendImTextMessage(text)),
    sendAudioMessage: (path, seconds) =>
      this.showSending(this.model.sendSoundMessage(SoundMessageNode.of(path, seconds))),
    resendMessage: entry => this.showSending(this.model.resendMessage(entry)),
  };

  private readonly bottomBar = new ChatBottomBarUtil({
    userId: this.props.arg.userID ?? null,
    conversationID: this.model.conversationID,
    needSaveDraft: () => !this.model.isUserCustomerConversation || this.model.isConversationAvaliable,
    onSendText: this.sendMessageUtil.sendTextMessage,
    onScrollBottom: () => scrollToNewest(this.scroll),
  });

  private readonly popMenu = new MessagePopMenu(
    new MessagePopMenuTapUtil(
      entry => {
        this.bottomBar.closeKeyboard();
        void this.model.withdrawMessage(entry);
      },
      entry => void this.model.deleteMessage(entry),
    ),
  );

  private readonly recording = new VoiceRecording({
    onPress: () => this.model.setVoiceNoPlayer(),
    onSend: this.sendMessageUtil.sendAudioMessage,
  });

  private isInFront = true;

  private readonly actions = new ChatActions(this.model, {
    closeKeyboard: () => this.bottomBar.closeKeyboard(),
    scrollToNewest: () => scrollToNewest(this.scroll),
    isInFront: () => this.isInFront,
  });

  private readonly chatScope: ChatScope = {
    model: this.model,
    sendMessageUtil: this.sendMessageUtil,
    bottomBar: this.bottomBar,
    popMenu: this.popMenu,
    actions: this.actions,
  };

  override get bgColor() {
    return AppColors.greyF7;
  }

  /** The input bar adds the space for the keyboard itself. */
  override get resizeToAvoidBottomInset() {
    return false;
  }

  override initState() {
    this.binding.initEventBusListener();
    this.bottomBar.start();
    this.addStop(this.popMenu.follow(this.scroll));
  }

  override initData() {
    this.takeOrder();
    void this.model.initData();
    CustomerChatGioManager.chatFirstEnter(this.model.gioChatId);
  }

  override didChangeAppLifecycleState(state: LifecycleState) {
    if (state === 'paused') this.fallSilent();
  }

  override didPushNext() {
    super.didPushNext();
    this.isInFront = false;
    this.popMenu.menuDismiss();
    this.fallSilent();
  }

  override didPopNext() {
    super.didPopNext();
    this.isInFront = true;
  }

  override dispose() {
    if (!this.model.customerService.isGroupButlerExist) CustomerChatGioManager.chatEnd(this.model.gioChatId);
    this.popMenu.menuDismiss();
    this.isInFront = false;
    this.recording.dispose();
    this.binding.dispose();
    this.bottomBar.dispose();
    this.scroll.dispose();
    super.dispose();
  }

  override buildBody() {
    return (
      <ChatScopeContext value={this.chatScope}>
        <ProviderWidget
          model={this.model}
          builder={model => (
            <View style={styles.page} onStartShouldSetResponderCapture={this.onAnyPress}>
              <ChatAppBar model={model} />
              <ChatList scroll={this.scroll} />
              {model.canSendMessage ? this.buildInput() : <ClosedBar />}
            </View>
          )}
        />
      </ChatScopeContext>
    );
  }

  private buildInput() {
    const { curChatOrderEntity, isUserCustomerConversation } = this.model;
    return (
      <>
        {curChatOrderEntity && <OrderCardWidget entity={curChatOrderEntity} />}
        {isUserCustomerConversation && <CustomerServiceBar />}
        <ChatBottomBar
          util={this.bottomBar}
          isCustomerConversation={this.props.arg.businessType === BusinessType.customerService}
          voiceButton={<ChatVoiceButton recording={this.recording} />}
          morePanel={
            <ChatMoreGrid
              entries={this.bottomBar.functionNotifier.chatMoreEntityList}
              onMore={type => void this.actions.onMore(type)}
            />
          }
        />
      </>
    );
  }

  private fallSilent() {
    this.model.setVoiceNoPlayer();
    // An interrupted recording is discarded, not sent.
    this.recording.cancel();
  }

  /** Any touch on the page closes the menu. Returns false, so that the view under the finger still gets the touch. */
  private readonly onAnyPress = () => {
    this.popMenu.menuDismiss();
    return false;
  };

  private showSending(sending: Promise<void>) {
    scrollToNewest(this.scroll);
    sending.catch(error => LogUtil.e(error));
  }

  /** Shows the order that a web page has passed to the chat. If it is malformed, the chat opens without it. */
  private takeOrder() {
    const { floatData } = this.props.arg;
    if (floatData?.type !== 'order') return;
    try {
      this.model.update({ curChatOrderEntity: ChatOrderEntity.fromJson(floatData.data) });
    } catch (error) {
      LogUtil.e(error);
    }
  }
}

const ClosedBar = () => (
  <View style={[styles.closedBar, { paddingBottom: useSafeAreaInsets().bottom }]}>
    <View style={styles.closedLine}>
      <Text style={styles.closedText}>服务群已关闭</Text>
    </View>
  </View>
);

const styles = scaledStyles(() => ({
  page: { flex: 1 },
  closedBar: { backgroundColor: AppColors.white },
  closedLine: {
    height: w(50),
    alignItems: 'center',
    justifyContent: 'center',
    borderBottomWidth: 0.5,
    borderBottomColor: AppColors.greyEE,
  },
  closedText: { color: AppColors.grey99, fontSize: sp(14) },
}));
