/*
 * Loads a group's members, keeps the selection and turns it into a call. The selection lives in
 * `isSelected` on the loaded members themselves: the user's own entry stays marked, and a new
 * choice replaces the previous one. `confirm` reads it, reserves a room, closes the page and opens
 * the call, in that order.
 */
import { OnePress } from '@/vesk_base/utils/one_press';
import { SingleViewStateModel } from '@/vesk_base/view_model/single_view_state_model';

import { SelectMembersApi } from '../../api/call_apis';
import { TrcImCallType } from '../../entity/calls/audio_video_signaling_entity';
import { CallType, type SelectMemberResEntity } from '../../entity/calls/call_entities';
import { imContext } from '../../im_context';
import { R } from '../../res/r';
import { enterLaunchPage, mayCall, releaseRoom, reserveRoom } from './call_entries';
import type { ImRtcSelectMemberArg } from './routes';

const isOwn = ({ tid }: SelectMemberResEntity) => tid === imContext.tid;

/** The members of a group, from whom the user selects one to call. */
export class SelectMemberViewModel extends SingleViewStateModel<SelectMemberResEntity[]> {
  private readonly press = new OnePress();

  constructor(private readonly arg: ImRtcSelectMemberArg) {
    super();
  }

  protected override async loadData() {
    return this.answerOf(new SelectMembersApi(), { groupId: this.arg.id });
  }

  protected override onCompleted(members: SelectMemberResEntity[]) {
    // Overwrites any selection that came with the data, so a fresh load starts with only the user
    // marked.
    for (const member of members) member.isSelected = isOwn(member);
  }

  /** The user can select another member, but cannot deselect all. */
  memberSingleSelect(index: number) {
    const chosen = this.data?.[index];
    // Taps on the user's own entry or on the member already chosen end here, as does an index
    // outside the list.
    if (!chosen || chosen.isSelected) return;
    for (const member of this.data!) member.isSelected = member === chosen || isOwn(member);
    this.setIdle();
  }

  /** The selected members, with the user first. */
  getSelectMembers() {
    return [...(this.data?.filter(isOwn) ?? []), ...(this.getDetermineMembers() ?? [])];
  }

  getSelectMemberNum() {
    return this.getSelectMembers().length;
  }

  getDetermineMembers() {
    return this.data?.filter(it => it.isSelected && !isOwn(it)) ?? null;
  }

  getSponsorId() {
    return String(this.data?.find(isOwn)?.id ?? '');
  }

  getSelectIcon(member: SelectMemberResEntity) {
    if (!member.isSelected) return R.libAssetsImIcUnSelectMember;
    return isOwn(member) ? R.libAssetsImIcDefaultSelectMember : R.libAssetsImIcSelectMember;
  }

  /** Calls the selected member. `close` closes this page before the call's page opens. */
  async confirm(close: () => void) {
    const callee = this.getDetermineMembers()?.[0];
    // With a callee present, a count below 2 means that the user's own entry is not in the group.
    if (!callee || this.getSelectMemberNum() < 2) return;
    const { trcImCallType, groupId, gioCharId } = this.arg;
    const callType = trcImCallType === TrcImCallType.audio ? CallType.AudioType : CallType.VideoType;
    const otherId = callee.tid ?? '';
    // `press` stops a second tap from reserving another room while the first is waiting.
    // `disposed` is tested after `mayCall` because the user can leave the page during that wait;
    // no room is requested then.
    const roomId = await this.press.run(async () =>
      (await mayCall(callType)) && !this.disposed ? reserveRoom(callType, otherId, groupId) : null,
    );
    if (roomId === null) return;
    // The user left while the room was being reserved. Unless it is released, the callee stays
    // busy for other callers.
    if (this.disposed) return releaseRoom(roomId);
    close();
    await enterLaunchPage(callType, {
      roomId,
      otherId,
      otherName: callee.nickName,
      otherFaceUrl: callee.headImg,
      ...(gioCharId && { charId: gioCharId, serviceId: this.getSponsorId() }),
    });
  }
}
