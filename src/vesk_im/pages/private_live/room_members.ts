import { LogUtil } from '@/platform/log_util';

import { PrivateLiveMemberBean } from '../../entity/live/private_live_entities';
import { imContext } from '../../im_context';
import { AppImClient } from '../../utils/im/app_im_client';
import type { PrivateLiveArg } from './routes';

const numberOf = (userID: string | null) => Number(userID?.split('_').at(-1)) || 0;

/** The members of a private room with their avatars, and whose camera is shown. */
export class RoomMembers {
  /** All members except the host; includes the user. */
  members: PrivateLiveMemberBean[] = [];
  /** Ids of the other members whose cameras are on, in the order in which they were switched on. */
  pushMembers: string[] = [];
  /** The one of `pushMembers` whose camera is shown. */
  videoConnectedUserId: string | null = null;
  hostHeaderImg: string | null = null;
  /** Colour of the user's marks, which differs for each member. */
  remarkColorTag: number | null = null;

  constructor(
    private readonly room: Pick<PrivateLiveArg, 'groupId' | 'hostTencentId'>,
    /** Called when a reply has changed the members' data. */
    private readonly onAnswer: () => void,
  ) {}

  /** Adds a member. Also loads the avatars and the mark colour that could not be loaded before. */
  enter(userId: string, { isSetMute = false } = {}) {
    if (userId !== this.room.hostTencentId && !this.members.some(it => it.userId === userId))
      this.members.push(PrivateLiveMemberBean.fromJson({ userId, isSetMute, isSpeeking: false }));
    for (const member of this.members) if (!member.headImg) void this.getUserHeaderImg(member);
    void this.setMarkColor();
  }

  leave(userId: string) {
    this.members = this.members.filter(it => it.userId !== userId);
    this.pushMembers = this.pushMembers.filter(it => it !== userId);
    if (this.videoConnectedUserId === userId) this.videoConnectedUserId = this.pushMembers[0] ?? null;
  }

  clear() {
    this.members = [];
    this.pushMembers = [];
    this.videoConnectedUserId = null;
  }

  setCamera(userId: string, isOn: boolean) {
    if (isOn) {
      if (!this.pushMembers.includes(userId)) this.pushMembers.push(userId);
      this.videoConnectedUserId ??= this.pushMembers[0]!;
    } else {
      this.pushMembers = this.pushMembers.filter(it => it !== userId);
      if (this.videoConnectedUserId === userId) this.videoConnectedUserId = null;
    }
  }

  setMute(userId: string | null, isMute: boolean) {
    const member = this.members.find(it => it.userId === userId);
    if (member) member.isSetMute = isMute;
  }

  async getHostHeaderImg() {
    const face = await faceOf(this.room.hostTencentId);
    this.hostHeaderImg ||= face;
    this.onAnswer();
  }

  private async getUserHeaderImg(member: PrivateLiveMemberBean) {
    const face = await faceOf(member.userId);
    member.headImg ||= face;
    this.onAnswer();
  }

  /** Sets the user's index in the sorted group. All apps sort it in the same way, so the colours differ. */
  private async setMarkColor() {
    const { groupId: groupID, hostTencentId } = this.room;
    if (!groupID) this.remarkColorTag = 0;
    if (!groupID || this.remarkColorTag !== null) return;
    try {
      const all = await AppImClient.instance.groupManager.getGroupMemberList({ groupID });
      this.hostHeaderImg = all.find(it => it.userID === hostTencentId)?.faceUrl || this.hostHeaderImg;
      this.remarkColorTag = all
        .map(it => it.userID)
        .filter(it => it !== hostTencentId)
        .sort((a, b) => numberOf(a) - numberOf(b))
        .indexOf(imContext.tid);
      this.onAnswer();
    } catch (error) {
      LogUtil.v(error);
    }
  }
}

async function faceOf(userId: string | null) {
  if (!userId) return null;
  const user = await AppImClient.instance.userManager.getUserInfo(userId).catch(error => LogUtil.v(error));
  return user?.faceUrl ?? null;
}
