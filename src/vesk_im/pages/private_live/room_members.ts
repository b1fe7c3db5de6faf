import { LogUtil } from '@/platform/log_util';

import { PrivateLiveMemberBean } from '../../entity/live/private_live_entities';
import { imContext } from '../../im_context';
import { AppImClient } from '../../utils/im/app_im_client';
import type { PrivateLiveArg } from './routes';

const numberOf = (userID: string | null) => Number(userID?.split('_').at(-1)) || 0;

/** Who is in a private room, what they look like, and whose camera is shown. */
export class RoomMembers {
  /** All but the host, the user among them. */
  members: PrivateLiveMemberBean[] = [];
  /** The others whose cameras are on, in the order in which they came on. */
  pushMembers: string[] = [];
  /** The one of them who is shown. */
  videoConnectedUserId: string | null = null;
  hostHeaderImg: string | null = null;
  /** Tells the user's marks from those of the others. */
  remarkColorTag: number | null = null;

  constructor(
    private readonly room: Pick<PrivateLiveArg, 'groupId' | 'hostTencentId'>,
    /** Runs when a question has been answered. */
    private readonly onAnswer: () => void,
  ) {}

  /** With each entry, what is still unknown is asked for again. */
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

  /** Every member's app sorts the group alike, so no two of them take the same place. */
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
