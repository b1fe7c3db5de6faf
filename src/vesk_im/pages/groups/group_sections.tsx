/*
 * Supplies the building blocks that the two pages about a group have in common. `Members` waits
 * for the view model and passes it to its child function, which lays out a `MemberSection` for
 * each list; the page decides how a cell looks and what a tap does. The exit bar and the report
 * link work without the loaded members, so pages place them outside `Members`.
 */
import type { ReactNode } from 'react';
import { Pressable, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { ItemTapWidget } from '@/vesk_base/widgets/buttons/touch_widgets';
import type { OnTap } from '@/vesk_base/widgets/buttons/use_press';
import { askToConfirm } from '@/vesk_base/widgets/dialogs/ask_to_confirm';
import { LoadedView } from '@/vesk_base/widgets/loaded_view';
import { useSelector } from '@/vesk_base/widgets/provider_widget';

import type { GroupMemberResEntity } from '../../entity/group_member_entities';
import { imContext } from '../../im_context';
import type { ChatSettingViewModel } from './chat_setting_view_model';

interface MemberSectionProps {
  title: string;
  /**
   * Drawn in this order and keyed by position. Cells should therefore keep no state of their own:
   * if the first member went away, its state would pass to the second.
   */
  members: GroupMemberResEntity[];
  /** The width of a cell divided by its height. */
  aspectRatio: number;
  /**
   * The result is placed inside a `Pressable` that already handles the tap, so it needs no handler
   * of its own.
   */
  renderMember: (member: GroupMemberResEntity) => ReactNode;
  onTap: (member: GroupMemberResEntity) => void;
  /** Shown below the members. */
  children?: ReactNode;
}

/** A title and a grid of members, four in each row. */
export const MemberSection = ({
  title,
  members,
  aspectRatio,
  renderMember,
  onTap,
  children,
}: MemberSectionProps) => (
  <View style={styles.section}>
    <Text role="heading" style={styles.title}>
      {title}
    </Text>
    <View style={styles.grid}>
      {members.map((member, index) => (
        <Pressable
          key={index}
          accessibilityRole="button"
          style={[styles.cell, { aspectRatio }]}
          onPress={() => onTap(member)}
        >
          {renderMember(member)}
        </Pressable>
      ))}
    </View>
    {children}
  </View>
);

interface MembersProps {
  model: ChatSettingViewModel;
  children: (model: ChatSettingViewModel) => ReactNode;
}

/** Shows the members once they have loaded. The rest of the page is visible before, and if loading fails. */
export function Members({ model, children }: MembersProps) {
  // Before the model is idle, the box has a fixed height, which leaves room for the loading or
  // error display. Afterwards that height is dropped and the sections determine it.
  const isLoaded = useSelector(model, it => it.idle);
  return (
    <View style={[styles.members, !isLoaded && styles.status]}>
      <LoadedView model={model} builder={children} />
    </View>
  );
}

/** A button that leaves the group, once the user has confirmed it. */
export function ExitGroupBar({ onExit }: { onExit: OnTap }) {
  // Declining ends here, without a call to `onExit`. Otherwise the exit is awaited, so the promise
  // that `ItemTapWidget` receives lasts until the request has finished.
  const confirm = async () => {
    if (await askToConfirm({ title: '确定退出群组吗？' })) await onExit();
  };
  return (
    <ItemTapWidget onTap={confirm}>
      <View style={styles.exit}>
        <Text style={styles.exitText}>退出群组</Text>
      </View>
    </ItemTapWidget>
  );
}

/**
 * The path is appended directly, so `h5Url` has to end with a slash. If the host app has set no
 * handler for web pages, a tap does nothing.
 */
const openReport = () =>
  void imContext.onWebViewUrlClick?.(`${imContext.h5Url}construction-quotation/prosecute.html`, '', false);

/**
 * Centering the link also narrows it to its text and padding, so a tap beside it does not open the
 * report page.
 */
export const ReportLink = () => (
  <Pressable accessibilityRole="button" style={styles.report} onPress={openReport}>
    <Text style={styles.reportText}>举报</Text>
  </Pressable>
);

/**
 * A cell's padding lies within its 25%, so four cells fill a row exactly. A gap or margin between
 * them would push the fourth into the next row.
 */
const styles = scaledStyles(() => ({
  members: { gap: w(8) },
  status: { height: w(280) },
  section: { backgroundColor: AppColors.white },
  title: {
    paddingHorizontal: w(16),
    paddingTop: w(16),
    paddingBottom: w(4),
    color: AppColors.black11,
    fontSize: sp(16),
    fontWeight: FontWeightExt.medium,
  },
  // Phones would stretch the cells of a wrapping row, and ignore their aspect ratio.
  grid: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-start', paddingBottom: w(8) },
  cell: { width: '25%', paddingHorizontal: w(6), alignItems: 'center', justifyContent: 'center' },
  exit: { height: w(56), alignItems: 'center', justifyContent: 'center' },
  exitText: { color: '#FF5A3D', fontSize: sp(13), fontWeight: FontWeightExt.medium },
  report: { alignSelf: 'center', padding: w(8) },
  reportText: { color: AppColors.grey99, fontSize: sp(12) },
}));
