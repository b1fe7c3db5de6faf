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
/** Pixels from which the user is reading what is older, and must not be disturbed. */
const SCROLLED_BACK = 50;
/** A room that is watched for hours forgets its oldest rows. */
const MOST_ROWS = 1000;
/** Milliseconds between two drawings of a busy chat. */
const DRAW_PAUSE = 300;
const SCROLL_TIME = 200;

/** Of an id's three parts only the last is the same for the anchor and the viewers. */
function randomOf(msgID: string | null | undefined) {
  const parts = msgID?.split('-');
  return parts?.length === 3 ? parts[2] : undefined;
}

/** Among the rows, newest first, by its number. What has none stays where it is. */
function insertInTurn(rows: PublicLiveEntity[], row: MessageRow) {
  const older = rows.findIndex(it => (it.message?.seq ?? Infinity) < row.message.seq!);
  return older < 0 ? [...rows, row] : [...rows.slice(0, older), row, ...rows.slice(older)];
}

/** The chat of a room, and the bar below it. */
export class PubLiveMsgActionVm extends ViewStateModel {
  /** Newest first. */
  msgList: PublicLiveEntity[] = [];
  /** What the screen has of it. It stays behind while the user reads older rows. */
  shownList: readonly PublicLiveEntity[] = [];
  /** Counts the changes of that. */
  updateListViewFlag = 0;
  /** The messages that have come since the user scrolled back. */
  newMsgNotifitionNum = 0;
  readonly listViewController = new ScrollWatcher();

  /** The bar is a text field. */
  keyboardState = false;
  text = '';
  /** No other page lies above, whose keyboard would not concern the room. */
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

  /** One that is there already, by its id or its number, moves to the end. */
  handleAddNewMsg(message: MessageEntity) {
    const { msgID, seq } = message;
    if (msgID && seq !== null)
      this.msgList = this.msgList.filter(it => it.message?.msgID !== msgID && it.message?.seq !== seq);
    this.add(messageRow(message));
  }

  /** Each kind is told once of each person. */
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

  /** A list that is put on the screen anew stands at its newest row. */
  onListShown() {
    this.listViewController.offset = 0;
    this.draw();
  }

  /** Fills in what has been said before the user came, or during a gap in the connection. */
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

  /** At once in a quiet room; in a busy one, whatever comes within a pause is drawn together. */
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

  /** For changes that bring no newer rows, and so may show at once wherever the list stands. */
  private changeRows(change: (rows: readonly PublicLiveEntity[]) => PublicLiveEntity[]) {
    this.msgList = change(this.msgList);
    this.shownList = change(this.shownList);
    this.updateListViewFlag++;
    this.changed();
  }

  // The bar.

  setKeyboardState(isTyping: boolean) {
    this.keyboardState = isTyping;
    this.changed();
  }

  setText(text: string) {
    this.text = text;
    this.changed();
  }

  /** Sends what has been typed, as it is. */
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

  /** Whether the anchor has heard it. The user counts as waiting at once, and no longer when he cannot be reached. */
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

  /** The row keeps its place, also when the message does not arrive. */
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
