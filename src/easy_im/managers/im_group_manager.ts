/*
 * Looks up groups and their members through the SDK, and joins or leaves groups. Lookups parse the
 * replies into entities; joining and leaving hand back the SDK's result as it is.
 */
import { GroupInfoEntity, GroupMemberEntity, GroupMemberPageEntity } from '../entity/group_entity';
import { sdk } from '../im_channel';

export class ImGroupManager {
  async getGroupMembersInfo(args: { groupID: string; memberList: string[] }) {
    return GroupMemberEntity.listFrom(await sdk.invoke('getGroupMembersInfo', args));
  }

  async getGroupMemberList({ groupID, nextSeq = 0 }: { groupID: string; nextSeq?: number }) {
    // Without `nextSeq` the request starts at 0, the beginning of the list.
    const page = await sdk.invoke('getGroupMemberList', { groupID, filter: 'all', nextSeq });
    return GroupMemberPageEntity.fromJson(page);
  }

  async getGroupsInfo(args: { groupIDList: string[] }) {
    return GroupInfoEntity.listFrom(await sdk.invoke('getGroupsInfo', args));
  }

  async getJoinedGroupList() {
    return GroupInfoEntity.listFrom(await sdk.invoke('getJoinedGroupList'));
  }

  quitGroup(args: { groupID: string }) {
    return sdk.invoke<void>('quitGroup', args);
  }

  joinGroup({ groupID }: { groupID: string }) {
    // Every join carries this same text, which says that the user has entered the public live
    // room.
    return sdk.invoke<void>('joinGroup', { groupID, message: '进入公共直播间了' });
  }
}
