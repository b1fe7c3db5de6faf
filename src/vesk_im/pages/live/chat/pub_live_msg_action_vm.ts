import type { GroupMemberEntity } from '@/easy_im/entity/group_entity';
import { type MessageEntity, MessageStatusEnum } from '@/easy_im/entity/message_entity';
import { type MessageNode, TextMessageNode } from '@/easy_im/entity/message_node';
import { keyboard } from '@/platform/input/keyboard';
import { PermissionUtil } from '@/vesk_base/utils/permission_util';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { UuidUtil } from '@/vesk_base/utils/uuid_util';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';
import { ScrollWatcher } from '@/vesk_base/widgets/scroll_watcher';

import { PublicLiveChatHistoryApi } from '../../../api/live_room_apis';
import { LiveProductClick } from '../../../event/live_event';
import { SelectFilesUtil } from '../../../utils/files/select_files_util';
import { SendFilesUtil } from '../../../utils/files/send_files_util';
import {
  GioMessageSendStatus,
  GioMessageSendType,
  PubLiveGioManage,
} from '../../../utils/live/pub_live_gio_manage';
import type { PubLiveVm } from '../room/pub_live_vm';
import {
  echoRow,
  getMsgContent,
  historyRows,
  type LiveNotice,
  type MessageRow,
  messageRow,
  noticeRow,
  type PublicLiveEntity,
} from './public_live_entity';

const LONGEST_TEXT = 40;
/** If the user has scrolled up by more pixels than this, new messages do not move the list. */
const SCROLLED_BACK = 50;
/** Maximum number of rows. Without it, the chat would fill the memory after some hours in a room. */
const MOST_ROWS = 1000;
/** Throttle: milliseconds between two drawings of a busy chat. */
const DRAW_PAUSE = 300;
const SCROLL_TIME = 200;

/** Returns the last part of a message's id, the only part that is the same for the anchor and the viewers. */
function randomOf(msgID: string | null | undefined) {
  const parts = msgID?.split('-');
  return parts?.length === 3 ? parts[2] : undefined;
}

/** Inserts a row by its `seq` into rows that are sorted from new to old. Rows without a `seq` keep their place. */
function insertInTurn(rows: PublicLiveEntity[], row: MessageRow) {
  const older = rows.findIndex(it => (it.message?.seq ?? Infinity) < row.message.seq!);
  return older < 0 ? [...rows, row] : [...rows.slice(0, older), row, ...rows.slice(older)];
}

/** The chat of a live room, with its text field. */
export class PubLiveMsgActionVm extends ViewStateModel {
  /** Newest first. */
  msgList: PublicLiveEntity[] = [];
  /** The rows on the screen. They lack the latest ones of `msgList` while the user reads older messages. */
  shownList: readonly PublicLiveEntity[] = [];
  /** Increases with each change of `shownList`, so that selectors notice the change. */
  updateListViewFlag = 0;
  /** The number of messages that have arrived since the user scrolled back. */
  newMsgNotifitionNum = 0;
  readonly listViewController = new ScrollWatcher();

  /** The user is typing, so a text field replaces the buttons at the bottom of the room. */
  keyboardState = false;
  text = '';
  /** False while another page covers the room: the keyboard then belongs to that page. */
  isTopPage = true;

  private isBehind = false;
  private pause?: ReturnType<typeof setTimeout>;

  constructor(readonly pubLiveVm: PubLiveVm) {
    super();
  }

  initData() {
    void this.getChatHistory();
    this.listViewController.addListener(() => this.listViewController.offset <= 0 && this.draw());
    this.addStop(keyboard.listen(height => this.isTopPage && this.setKeyboardState(height > 0)));
    this.on(LiveProductClick, () => this.pubLiveVm.im.sendLookProductMessage(this.pubLiveVm.selfNickName));
  }

  override dispose() {
    clearTimeout(this.pause);
    this.listViewController.dispose();
    super.dispose();
  }

  // The rows.

  /** Adds a message at the end. An earlier row with the same `msgID` or `seq` is a duplicate and disappears. */
  handleAddNewMsg(message: MessageEntity) {
    const { msgID, seq } = message;
    if (msgID && seq !== null)
      this.msgList = this.msgList.filter(it => it.message?.msgID !== msgID && it.message?.seq !== seq);
    this.add(messageRow(message));
  }

  /** Adds a notice for each person, but each kind of notice only once per person. */
  announce(kind: LiveNotice['kind'], people: Omit<LiveNotice, 'kind'>[]) {
    for (const { userId, name } of people)
      if (!this.msgList.some(({ notice }) => notice?.kind === kind && notice.userId === userId))
        this.add(noticeRow({ kind, userId, name }));
  }

  onMemberEnter(members: GroupMemberEntity[]) {
    this.announce(
      'entered',
      members.map(it => ({ userId: it.userID, name: it.nickName })),
    );
  }

  deleteMessages(messageIds: string[]) {
    const randoms = new Set(messageIds.map(randomOf).filter(it => it !== undefined));
    if (randoms.size) this.changeRows(rows => rows.filter(it => !randoms.has(randomOf(it.message?.msgID)!)));
  }

  getImgList() {
    return this.msgList.flatMap(it => (it.message && it.imgUrl) || []);
  }

  onScrollBottom() {
    if (this.listViewController.offset > 0) void this.listViewController.animateTo(0, SCROLL_TIME);
  }

  /** Called when the list has just been mounted: it always starts at its newest row. */
  onListShown() {
    this.listViewController.offset = 0;
    this.draw();
  }

  /** Loads the messages that were sent before the user entered the room, or while the connection was interrupted. */
  async getChatHistory() {
    const params = { imChatGroupId: this.pubLiveVm.groupId };
    const { result } = await this.ask(new PublicLiveChatHistoryApi(), params, { quiet: true });
    const known = new Set(this.msgList.map(it => it.message?.seq ?? undefined));
    const missing = historyRows(result ?? []).filter(it => !known.has(it.message.seq!));
    if (!missing.length) return;
    this.msgList = missing.reduce(insertInTurn, this.msgList).slice(0, MOST_ROWS);
    this.isBehind = true;
    this.draw();
  }

  private get isScrolledBack() {
    return this.listViewController.offset > SCROLLED_BACK;
  }

  private add(row: PublicLiveEntity) {
    if (this.msgList.unshift(row) > MOST_ROWS) this.msgList.pop();
    this.isBehind = true;
    if (row.message && this.isScrolledBack) this.newMsgNotifitionNum++;
    this.draw();
  }

  /** Updates `shownList`: at once in a quiet room, and at most every `DRAW_PAUSE` in a busy one. */
  private draw() {
    if (!this.isBehind || this.pause !== undefined || this.disposed) return;
    if (this.isScrolledBack) return this.changed();
    this.isBehind = false;
    this.newMsgNotifitionNum = 0;
    this.shownList = [...this.msgList];
    this.updateListViewFlag++;
    this.changed();
    this.pause = setTimeout(() => {
      this.pause = undefined;
      if (!this.isScrolledBack && !this.listViewController.isScrolling) this.onScrollBottom();
      this.draw();
    }, DRAW_PAUSE);
  }

  /** Replaces or removes rows. Unlike new rows, such a change is visible at once, even if the user has scrolled up. */
  private changeRows(change: (rows: readonly PublicLiveEntity[]) => PublicLiveEntity[]) {
    this.msgList = change(this.msgList);
    this.shownList = change(this.shownList);
    this.updateListViewFlag++;
    this.changed();
  }

  // The text field.

  setKeyboardState(isTyping: boolean) {
    this.keyboardState = isTyping;
    this.changed();
  }

  setText(text: string) {
    this.text = text;
    this.changed();
  }

  /** Sends the typed text without trimming it. */
  async sendImTextMessage() {
    const { text } = this;
    if (!text) return;
    if (this.pubLiveVm.isForbidden) return ToastUtil.show('您已被禁言');
    if (text.length > LONGEST_TEXT) return ToastUtil.show(`最多输入${LONGEST_TEXT}个字`);
    this.setText('');
    const [uuid, node] = [UuidUtil.getUUid(), TextMessageNode.of(text)];
    this.sendMessageLocalSuccess(uuid, node);
    await this.send(uuid, node);
  }

  async sendImgMsg() {
    if (this.pubLiveVm.isForbidden || !(await PermissionUtil.storage())) return;
    const files = await SelectFilesUtil.sendImImgOfSelectImg({ maxAssets: 1 });
    if (this.disposed) return;
    let path = '';
    await SendFilesUtil.sendImCustomMessage(files, {
      onEcho: (node, uuid) => void (path = this.sendMessageLocalSuccess(uuid, node).imgPath ?? ''),
      onFail: () => this.track(path, GioMessageSendType.IMG, false),
      onSend: (node, uuid) => void this.send(uuid, node),
    });
  }

  /**
   * Asks the anchor to co-stream. The user is in the queue at once, and leaves it if the request fails (optimistic
   * update).
   */
  async applicationMetting(): Promise<boolean> {
    const room = this.pubLiveVm;
    if (!room.operating || room.isSelfApplicationMetting) return false;
    room.addDataToWaitingQueueUserIds();
    if (!(await room.im.sendApplicationMettingMessage())) {
      room.removeDataFromWaitingQueueUserIds();
      return false;
    }
    if (this.disposed) return false;
    if (room.selfNickName) this.announce('applied', [{ userId: room.userId, name: room.selfNickName }]);
    return true;
  }

  private sendMessageLocalSuccess(uuid: string, node: MessageNode): MessageRow {
    const row = echoRow(uuid, node, this.pubLiveVm.groupId);
    this.onScrollBottom();
    this.add(row);
    return row;
  }

  /** Sends the message of an optimistic row. The row stays in its place, even if the message does not arrive. */
  private async send(uuid: string, node: MessageNode) {
    const row = echoRow(uuid, node, this.pubLiveVm.groupId);
    const sent = await this.pubLiveVm.im.sendToGroup(node);
    if (sent) {
      Object.assign(row.message, { msgID: sent.msgID, seq: sent.seq, status: MessageStatusEnum.SendSucc });
      this.changeRows(rows => rows.map(it => (it.key === uuid ? row : it)));
    }
    if (node instanceof TextMessageNode)
      this.track(getMsgContent(row.message), GioMessageSendType.TEXT, !!sent);
    else this.track(row.imgUrl ?? '', GioMessageSendType.IMG, !!sent);
  }

  private track(content: string, type: GioMessageSendType, isSent: boolean) {
    const status = isSent ? GioMessageSendStatus.success : GioMessageSendStatus.failure;
    PubLiveGioManage.liveContentSubmit(this.pubLiveVm.analytics, content, type, status);
  }

  private changed() {
    this.notifyListeners({ refreshVM: false });
  }
}
