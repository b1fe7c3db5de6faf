/*
 * Gives access to the SDK's group functions and turns its group callbacks into app events.
 * Callbacks are filtered first: being kicked matters only for the current user, and creation only
 * for customer conversations. A dismissed group also leads to deletion of its conversation in the
 * staff's app, followed by a request to refresh the list.
 */
import type {
  GroupChangedEntity,
  GroupDismissedOrRecycledEntity,
  GroupMemberEntity,
  GroupMemberInvitedOrKickedEntity,
} from '@/easy_im/entity/group_entity';
import { ImClient } from '@/easy_im/im_client';
import type { ImGroupListener } from '@/easy_im/listeners';
import { VeskApplication } from '@/vesk_base/vesk_application';

import { RefreshConversationListEvent } from '../../../event/channel_event';
import { CloseOrExitGroupEvent } from '../../../event/conversation_event';
import {
  CustomerGroupCreatedEvent,
  CustomerGroupDismissedEvent,
  GroupInfoChangedEvent,
} from '../../../event/group_event';
import { imContext } from '../../../im_context';
import { CustomerConversationMessageUtil } from '../../customer_conversation_message_util';

const sdk = () => ImClient.instance.groupManager;

export class GroupManager implements ImGroupListener {
  /**
   * This and the next four are the SDK's own functions, read once when the manager is created.
   */
  readonly getGroupsInfo = sdk().getGroupsInfo;
  readonly getJoinedGroupList = sdk().getJoinedGroupList;
  readonly getGroupMembersInfo = sdk().getGroupMembersInfo;
  readonly joinGroup = sdk().joinGroup;
  readonly quitGroup = sdk().quitGroup;

  addListener() {
    ImClient.instance.addGroupListener(this);
  }

  removeListener() {
    ImClient.instance.removeGroupListener(this);
  }

  /** Loads all pages of the list. */
  async getGroupMemberList({ groupID }: { groupID: string }): Promise<GroupMemberEntity[]> {
    const all: GroupMemberEntity[] = [];
    // 0 both requests the first page and marks the end, so the condition is checked after the
    // request: a plain `while` would load nothing.
    let nextSeq = 0;
    do {
      const page = await sdk().getGroupMemberList({ groupID, nextSeq });
      all.push(...(page.memberInfoList ?? []));
      // A missing value counts as 0 and ends the loop.
      nextSeq = page.nextSeq ?? 0;
    } while (nextSeq !== 0);
    return all;
  }

  /**
   * Other members' removal is ignored. So is the callback when the current user's id is not set or
   * the list is missing.
   */
  onMemberKicked({ groupID, memberList }: GroupMemberInvitedOrKickedEntity) {
    const { tid } = imContext;
    if (tid && memberList?.some(it => it.userID === tid))
      VeskApplication.eventBus.fire(new CloseOrExitGroupEvent(groupID));
  }

  onGroupCreated(groupID: string) {
    if (CustomerConversationMessageUtil.isUserCustomerConversation(groupID))
      VeskApplication.eventBus.fire(new CustomerGroupCreatedEvent(groupID));
  }

  /**
   * The deletion must be finished before the refresh is requested, or the list could still contain
   * the dismissed group. If it fails, no refresh is requested.
   */
  async onGroupDismissed({ groupID }: GroupDismissedOrRecycledEntity) {
    if (CustomerConversationMessageUtil.isUserCustomerConversation(groupID))
      VeskApplication.eventBus.fire(new CustomerGroupDismissedEvent());
    if (!imContext.isServiceApp || !groupID) return;
    await ImClient.instance.conversationManager.deleteConversation({ groupID });
    VeskApplication.eventBus.fire(new RefreshConversationListEvent());
  }

  /**
   * An empty or missing list of changes fires nothing.
   */
  onGroupInfoChanged({ groupID, changInfo }: GroupChangedEntity) {
    if (changInfo?.length) VeskApplication.eventBus.fire(new GroupInfoChangedEvent(groupID, changInfo));
  }
}
