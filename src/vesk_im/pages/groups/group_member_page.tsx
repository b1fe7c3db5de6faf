/*
 * Lists the members that the previous page hands over in the route's argument, one row each, with
 * their number in the title. Nothing is loaded here, so the list is as old as that argument. A tap
 * on a row opens the member.
 */
import { FlashList } from '@shopify/flash-list';
import { Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { hLine } from '@/vesk_base/res/gaps';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { BottomInset } from '@/vesk_base/widgets/bottom_inset';
import { ItemTapWidget } from '@/vesk_base/widgets/buttons/touch_widgets';
import { ImAvatarWidget } from '@/vesk_base/widgets/pictures/im_avatars';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';

import type { GroupMemberResEntity } from '../../entity/group_member_entities';
import { CrownedAvatar } from './crowned_avatar';
import { openMember } from './open_member';
import type { GroupMemberArg } from './routes';

/** The customer and the customer's family in a group, as a list. */
export class GroupMemberPage extends BaseScaffoldState<{ arg: GroupMemberArg | null }> {
  /**
   * Without an argument the page shows an empty list and a count of 0 instead of failing.
   */
  get list() {
    return this.props.arg?.members ?? [];
  }

  override buildAppBar() {
    return <VeskAppBar title={`亲友成员（${this.list.length}人）`} />;
  }

  override buildBody() {
    return (
      <FlashList
        ListFooterComponent={BottomInset}
        data={this.list}
        ItemSeparatorComponent={Separator}
        renderItem={({ item }) => <MemberRow member={item} />}
      />
    );
  }
}

/**
 * Has to be defined outside the page: a function created in `buildBody` would be a new component
 * type at each render, and React would mount the separators anew.
 */
const Separator = () => hLine(1, { color: AppColors.greyF7 });

/**
 * `FlashList` reuses its rows for other items while scrolling, so a row takes everything from
 * `member` and keeps no state.
 */
const MemberRow = ({ member }: { member: GroupMemberResEntity }) => (
  <ItemTapWidget onTap={() => openMember(member)}>
    <View style={[styles.row, member.isOwner ? styles.owner : styles.member]}>
      {member.isOwner ? (
        <CrownedAvatar url={member.headImg} />
      ) : (
        <ImAvatarWidget url={member.headImg ?? ''} size={w(48)} />
      )}
      <Text numberOfLines={1} style={styles.name}>
        {member.userName}
      </Text>
    </View>
  </ItemTapWidget>
);

/**
 * Gap and padding differ because a crowned picture is larger. Before scaling, the name starts 58 +
 * 10 = 68 after the row's padding for the owner, and 48 + 15 = 63 for others.
 */
const styles = scaledStyles(() => ({
  row: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: w(16) },
  owner: { gap: w(10), paddingVertical: w(8) },
  member: { gap: w(15), paddingVertical: w(9) },
  name: { flex: 1, color: AppColors.grey33, fontSize: sp(14) },
}));
