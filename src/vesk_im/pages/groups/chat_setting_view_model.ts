/*
 * Loads the members of a group, splits them into the customer's side and the staff, and leaves the
 * group on request. Success at leaving is announced on the event bus, where the first event names
 * the group and a second one asks to return to the root page.
 */
import { ask } from '@/vesk_base/api/ask';
import { OnePress } from '@/vesk_base/utils/one_press';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';

import { ExitGroupApi, GetGroupMembersApi } from '../../api/group_member_apis';
import type { GroupMemberResEntity } from '../../entity/group_member_entities';
import { VeskIMPop2RootEvent } from '../../event/channel_event';
import { CloseOrExitGroupEvent } from '../../event/conversation_event';
import type { ChatSettingArg } from './routes';

/** The members of a group. Also lets a staff member leave it. */
export class ChatSettingViewModel extends ViewStateModel {
  friendList: GroupMemberResEntity[] = [];
  staffList: GroupMemberResEntity[] = [];

  private readonly leaving = new OnePress();

  constructor(private readonly arg: Pick<ChatSettingArg, 'id'> & Partial<ChatSettingArg>) {
    super();
  }

  async initData() {
    const { id } = this.arg;
    this.setBusy();
    const reply = id === null ? null : await this.ask(new GetGroupMembersApi(), { groupId: id });
    // Null stands for a failure or a missing id and leads to the error state. A successful reply
    // without a result counts as an empty group instead.
    const members = reply?.success ? (reply.result ?? []) : null;
    // Both lists are set before the state changes, so whoever reacts to the new state finds them
    // complete.
    this.friendList = members?.filter(it => it.isCustomerSide) ?? [];
    this.staffList = members?.filter(it => !it.isCustomerSide) ?? [];
    if (members) this.setIdle();
    else this.setError('暂无数据');
  }

  /** Removes the group from the lists of chats even if the page has been closed meanwhile. */
  async exitServiceGroup(): Promise<boolean> {
    const { id } = this.arg;
    if (id === null) return false;
    // Calls the imported `ask`, not the model's own method, so the request does not depend on the
    // model still being in use.
    const reply = await this.leaving.run(() => ask(new ExitGroupApi(), { groupId: id }));
    if (!reply?.success) return false;
    // The caller's id wins; otherwise the first loaded member supplies it. Without either, the
    // event carries null.
    const groupId = this.arg.groupId ?? [...this.friendList, ...this.staffList][0]?.imChatGroupId ?? null;
    VeskApplication.eventBus.fire(new CloseOrExitGroupEvent(groupId));
    // Someone who has left the page already must not be pulled away from the current one.
    if (!this.disposed) VeskApplication.eventBus.fire(new VeskIMPop2RootEvent());
    return true;
  }
}
