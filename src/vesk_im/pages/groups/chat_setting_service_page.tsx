/*
 * Shows the members of a group as two grids of pictures and names, with a link to a full list when
 * there are many users. `Members` draws from the same `ChatSettingViewModel` that carries out the
 * exit. Unlike `ChatSettingPage`, this page shows the exit bar without a condition and sends each
 * tap on a member straight to `openMember`.
 */
import { Pressable, ScrollView, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { R } from '@/vesk_base/res/r';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { ImAvatarWidget } from '@/vesk_base/widgets/pictures/im_avatars';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';

import type { GroupMemberResEntity } from '../../entity/group_member_entities';
import { ChatSettingViewModel } from './chat_setting_view_model';
import { CrownedAvatar } from './crowned_avatar';
import { ExitGroupBar, Members, MemberSection, ReportLink } from './group_sections';
import { openMember } from './open_member';
import type { ChatSettingServiceArg } from './routes';

/** From this number of users on, the page links to a list of them. */
const MANY_USERS = 16;

/**
 * Needs nothing from the page instance, so both sections share this one object. `openMember`
 * receives the member alone here, without the group's id.
 */
const GRID = {
  aspectRatio: 1,
  // The arrow function is needed because `AvatarItem` is a constant declared further down: it is
  // looked up when a cell renders, not while the module loads.
  renderMember: (member: GroupMemberResEntity) => <AvatarItem member={member} />,
  onTap: openMember,
};

/** The members of a group, as the staff sees them. */
export class ChatSettingServicePage extends BaseScaffoldState<{ arg: ChatSettingServiceArg }> {
  /**
   * Loading and leaving have to share one model: if the argument carries no `groupId`,
   * `exitServiceGroup` takes it from a loaded member.
   */
  private readonly model = new ChatSettingViewModel(this.props.arg);

  override get bgColor() {
    return AppColors.greyF7;
  }

  override buildAppBar() {
    return <VeskAppBar title="更多信息" />;
  }

  override buildBody() {
    // The link counts the users only, not the staff. With 15 users it is absent; with 16, which
    // fill four rows of four, it appears below the grid, which still shows all of them.
    return (
      <ScrollView contentContainerStyle={styles.content}>
        <Members model={this.model}>
          {m => (
            <>
              <MemberSection title="用户" members={m.friendList} {...GRID}>
                {m.friendList.length >= MANY_USERS && <AllMembersLink members={m.friendList} />}
              </MemberSection>
              {m.staffList.length > 0 && <MemberSection title="服务人员" members={m.staffList} {...GRID} />}
            </>
          )}
        </Members>
        <ExitGroupBar onExit={() => this.model.exitServiceGroup()} />
        <ReportLink />
      </ScrollView>
    );
  }
}

/**
 * The margins make up for the crown, so that names in a row sit at nearly the same height. Before
 * scaling, a plain picture takes 10 + 48 + 5 = 63 and a crowned one 58 + 4 = 62.
 */
const AvatarItem = ({ member: { isOwner, headImg, userName } }: { member: GroupMemberResEntity }) => (
  <>
    <View style={isOwner ? styles.owner : styles.member}>
      {isOwner ? <CrownedAvatar url={headImg} /> : <ImAvatarWidget url={headImg ?? ''} size={w(48)} />}
    </View>
    <Text numberOfLines={1} style={styles.name}>
      {userName}
    </Text>
  </>
);

/**
 * Passes the loaded members along in the route's parameters, so the list can show them without a
 * request of its own.
 */
const AllMembersLink = ({ members }: { members: GroupMemberResEntity[] }) => (
  <Pressable
    accessibilityRole="button"
    style={styles.all}
    onPress={() => void NavigatorUtils.push('/im/groupMember', { params: { members } })}
  >
    <Text style={styles.allText}>查看全部成员</Text>
    {ImageUtil.loadAssetImage(R.libAssetsIcArrowRight, { width: w(24), height: w(24), package: 'vesk_base' })}
  </Pressable>
);

const styles = scaledStyles(() => ({
  content: { gap: w(8), paddingBottom: w(50) },
  owner: { marginBottom: w(4) },
  member: { marginTop: w(10), marginBottom: w(5) },
  name: { maxWidth: '100%', color: AppColors.grey99, fontSize: sp(11) },
  all: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', paddingBottom: w(12) },
  allText: { color: AppColors.grey99, fontSize: sp(12) },
}));
