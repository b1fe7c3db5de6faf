/*
 * Shows who is in a group, in one section for the customer's side and one for the staff, with
 * links to leave the group and to report it. One `ChatSettingViewModel` serves the whole page:
 * `Members` draws its two lists, and the exit bar calls its `exitServiceGroup`. What a tap on a
 * member does depends on the app in which the page runs.
 */
import { ScrollView, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { ImAvatarWidget } from '@/vesk_base/widgets/pictures/im_avatars';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';

import type { GroupMemberResEntity } from '../../entity/group_member_entities';
import { imContext } from '../../im_context';
import { R } from '../../res/r';
import { accountIdOf } from '../../utils/person_ids';
import { ImIcon } from '../../widgets/im_icon';
import { ChatSettingViewModel } from './chat_setting_view_model';
import { ExitGroupBar, Members, MemberSection, ReportLink } from './group_sections';
import { openMember } from './open_member';
import type { ChatSettingArg } from './routes';

/** The members of a group: the customer's family, and the staff who serve the customer. */
export class ChatSettingPage extends BaseScaffoldState<{ arg: ChatSettingArg }> {
  /**
   * Reads `props` in a field initializer, which works because the base class has set them before
   * the fields of this class are initialized. The model has to last as long as the page, as
   * leaving the group may need the members that it has loaded.
   */
  private readonly model = new ChatSettingViewModel(this.props.arg);

  override get bgColor() {
    return AppColors.greyF7;
  }

  override buildAppBar() {
    return <VeskAppBar title="群组信息" />;
  }

  override buildBody() {
    // Both sections use the same cell and tap handler and differ in the shape of the cell. People
    // on the customer's side have a third line for their relation and need more height: a cell 90
    // wide becomes 120 high at 0.75, but 100 at 0.9.
    const shared = {
      renderMember: (member: GroupMemberResEntity) => <AvatarItem member={member} />,
      onTap: (member: GroupMemberResEntity) => this.onMemberTap(member),
    };
    // The family's section stays even when it is empty, while the staff's section needs at least
    // one member. Leaving is offered in the service app only.
    return (
      <ScrollView contentContainerStyle={styles.content}>
        <Members model={this.model}>
          {m => (
            <>
              <MemberSection title="亲友团" members={m.friendList} aspectRatio={0.75} {...shared} />
              {m.staffList.length > 0 && (
                <MemberSection title="服务人员" members={m.staffList} aspectRatio={0.9} {...shared} />
              )}
            </>
          )}
        </Members>
        {imContext.isServiceApp && <ExitGroupBar onExit={() => this.model.exitServiceGroup()} />}
        <ReportLink />
      </ScrollView>
    );
  }

  private onMemberTap(member: GroupMemberResEntity) {
    if (!imContext.isUserApp) return openMember(member, this.props.arg.groupId);
    // Users get the host app's own reaction to a tap, with sending messages ruled out. A member
    // whose `tid` yields no account id does not react at all.
    const userId = accountIdOf(member.tid);
    if (userId !== null) imContext.onUserAvatarClick?.(userId, { canSendMessage: false });
  }
}

/**
 * The badge for oneself needs the check for null: without it, a member without an id would match
 * while `imContext.userId` is null too. Badge and flag are positioned absolutely, so they overlap
 * the picture without moving the name below.
 */
const AvatarItem = ({ member }: { member: GroupMemberResEntity }) => (
  <>
    <View style={styles.avatar}>
      <ImAvatarWidget url={member.headImg ?? ''} size={w(48)} />
      {member.userId !== null && member.userId === imContext.userId && <Text style={styles.me}>我</Text>}
      {member.isOwner && (
        <View style={styles.flag}>
          <ImIcon name={R.libAssetsImIcSettingOwnerFlag} size={16} />
        </View>
      )}
    </View>
    <Text numberOfLines={1} style={styles.name}>
      {member.userName}
    </Text>
    {member.isCustomerSide && (
      <Text numberOfLines={1} style={styles.relation}>
        {member.relativeRelationName}
      </Text>
    )}
  </>
);

const styles = scaledStyles(() => ({
  content: { gap: w(8), paddingTop: w(8), paddingBottom: w(50) },
  avatar: { width: w(50.5), height: w(50.5) },
  me: {
    position: 'absolute',
    left: 0,
    top: 0,
    paddingHorizontal: w(4),
    paddingVertical: w(1),
    borderTopLeftRadius: w(6),
    borderBottomRightRadius: w(6),
    backgroundColor: '#00000080',
    color: AppColors.white,
    fontSize: sp(10),
  },
  flag: { position: 'absolute', right: 0, bottom: 0 },
  name: { maxWidth: '100%', marginTop: w(5), color: AppColors.grey33, fontSize: sp(13) },
  relation: { maxWidth: '100%', marginTop: w(5), color: AppColors.grey99, fontSize: sp(11) },
}));
