import { Text, View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import type { OnTap } from '@/vesk_base/widgets/buttons/use_press';
import { askToConfirm } from '@/vesk_base/widgets/dialogs/ask_to_confirm';
import { RoundHeaderWidget } from '@/vesk_base/widgets/small_widgets';

import type { FriendRelationListEntity } from '../../../entity/houses/relative_entities';
import { R } from '../../../res/r';
import { AppTheme } from '../../../res/theme/app_theme';
import { Icon, IconButton } from '../../../widgets/icon';
import { TryAgain } from '../../../widgets/status/try_again';
import { Section, SectionButton } from '../dashboard/section';

interface Props {
  estateId: number;
  relatives: readonly FriendRelationListEntity[];
  /** The user's own entry in `relatives`. */
  membership: FriendRelationListEntity | null;
  /** Only set if the list has failed to load. */
  onRetry?: () => unknown;
  onQuitGroup: (relativeId: number | null) => unknown;
  onRemoveRelative: (relativeId: number | null) => unknown;
}

/** The people who share a house. The owner can add and remove relatives; the others can only leave. */
export function DigitalFriendWidget({
  estateId,
  relatives,
  membership,
  onRetry,
  onQuitGroup,
  onRemoveRelative,
}: Props) {
  if (!relatives.length)
    return (
      onRetry && (
        <Section title="亲友团">
          <TryAgain onRetry={onRetry} />
        </Section>
      )
    );
  const isOwner = membership?.isOwner ?? false;

  const add = () => void NavigatorUtils.push('/digitalAddFriendPage', { params: { estateId } });
  const quit = async () => {
    const question = { title: '是否确认退出亲友团?', text: '退出后您将不能与亲友一起参与服务' };
    if (await askToConfirm(question)) await onQuitGroup(membership?.id ?? null);
  };
  const remove = async ({ id }: FriendRelationListEntity) => {
    const question = { title: '是否确认解除绑定关系?', text: '解除后您的亲友将不能与您一起参与服务' };
    if (await askToConfirm(question)) await onRemoveRelative(id);
  };

  const action = isOwner ? (
    <SectionButton text="+ 添加亲友" onTap={add} />
  ) : (
    <SectionButton text="退出亲友团" isGrey onTap={quit} />
  );
  return (
    <Section title="亲友团" action={action}>
      <View style={styles.grid}>
        {relatives.map(it => (
          <Member key={it.id} member={it} onRemove={isOwner && !it.isMe ? () => remove(it) : undefined} />
        ))}
      </View>
    </Section>
  );
}

const Member = ({ member, onRemove }: { member: FriendRelationListEntity; onRemove?: OnTap }) => (
  <View style={styles.member}>
    <View>
      <RoundHeaderWidget url={member.relativeAvatar} size={w(40)} />
      {member.isOwner && (
        <View style={styles.badge}>
          <Icon name={R.assetsImagesMineIcMineDigistalOwner} size={16} />
        </View>
      )}
    </View>
    <View style={styles.lines}>
      <Text numberOfLines={1} style={AppTheme.black1114Med}>
        {member.relativeNickName}
      </Text>
      <View style={styles.relation}>
        <Text numberOfLines={1} style={styles.relationName}>
          {member.typeName}
        </Text>
        {member.isMe && <Text style={styles.me}>我</Text>}
      </View>
    </View>
    {onRemove && (
      <IconButton
        name={R.assetsImagesMineIcMineDigistalFriendDelete}
        size={16}
        label={`移除${member.relativeNickName ?? ''}`}
        style={styles.remove}
        onPress={onRemove}
      />
    )}
  </View>
);

const styles = scaledStyles(() => ({
  grid: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    rowGap: w(9),
    padding: w(12),
    borderRadius: w(12),
    backgroundColor: AppColors.white,
  },
  member: {
    width: w(155),
    height: w(64),
    flexDirection: 'row',
    alignItems: 'center',
    gap: w(8),
    paddingHorizontal: w(10),
    borderRadius: w(8),
    backgroundColor: '#FAFAFA',
  },
  badge: { position: 'absolute', right: w(-2), bottom: w(-2) },
  lines: { flex: 1, gap: w(3) },
  relation: { flexDirection: 'row', alignItems: 'center', gap: w(4), paddingRight: w(16) },
  relationName: { ...AppTheme.grey9912, flexShrink: 1 },
  me: {
    ...AppTheme.white10,
    flexShrink: 0,
    overflow: 'hidden',
    paddingHorizontal: w(3),
    borderRadius: w(3),
    backgroundColor: AppColors.grey66,
  },
  remove: { position: 'absolute', right: 0, bottom: 0, padding: w(8) },
}));
