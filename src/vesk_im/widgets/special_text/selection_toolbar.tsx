import { Platform, Pressable, Text, View } from 'react-native';
import Svg, { Polygon } from 'react-native-svg';

import { clamp } from '@/platform/clamp';
import { keepFocus } from '@/platform/input/keep_focus';
import { scaledStyles, screen, sp, w } from '@/platform/screen';
import { safeArea } from '@/platform/view/safe_area';
import { AppColors } from '@/vesk_base/res/app_colors';
import type { Rect } from '@/vesk_base/widgets/popup/popup_layout';

export interface ToolbarEntry {
  title: string;
  onTap: () => void;
}

interface Props {
  entries: readonly ToolbarEntry[];
  /** The position of the selected text in the window. */
  region: Rect;
  /** The line height of a text in a bubble. Not set for a text field. */
  lineHeight?: number;
}

const MARGIN = 8;
const ROOM_ABOVE = 60;
/** Space for the selection handles below the text. */
const GAP_BELOW = 18;

/** The toolbar's shape and its distance from the text differ between Android and iOS. */
function lookOf(lineHeight?: number) {
  if (Platform.OS === 'ios') return { height: 36, radius: 4, arrowWidth: 14, arrowHeight: 7, gap: 0 };
  return lineHeight === undefined
    ? { height: w(32), radius: w(4), arrowWidth: 0, arrowHeight: 0, gap: MARGIN }
    : { height: w(32), radius: 0, arrowWidth: w(15), arrowHeight: w(8), gap: lineHeight };
}

/** Above the selected text, or below it if there is no space, or in the middle if the text fills the screen. */
export function toolbarPlace({ y, height }: Rect, ownHeight: number, gap: number) {
  const ceiling = safeArea.top;
  if (y - ceiling >= ROOM_ABOVE)
    return { isBelow: false, top: Math.max(y - gap - ownHeight, ceiling + MARGIN) };
  const top = y + height + GAP_BELOW;
  return top + ownHeight + MARGIN <= screen.height
    ? { isBelow: true, top }
    : { isBelow: false, top: (screen.height - ownHeight) / 2 };
}

/** The dark toolbar for a selected text, for use in an overlay. Stays on the screen if the text is partly outside. */
export function SelectionToolbar({ entries, region, lineHeight }: Props) {
  const { height, radius, arrowWidth, arrowHeight, gap } = lookOf(lineHeight);
  const width = entries.length * w(58);
  const centre = region.x + region.width / 2;
  const left = clamp(centre - width / 2, MARGIN, screen.width - width - MARGIN);
  const { top, isBelow } = toolbarPlace(region, height + arrowHeight, gap);
  const arrowLeft = clamp(centre - left - arrowWidth / 2, radius, width - arrowWidth - radius);
  return (
    <View style={[styles.place, isBelow && styles.below, { left, top, width }]} {...keepFocus}>
      <View role="menu" style={[styles.bar, { height, borderRadius: radius }]}>
        {entries.map(({ title, onTap }, index) => (
          <Pressable
            key={title}
            role="menuitem"
            style={[styles.entry, index > 0 && styles.divided]}
            onPress={onTap}
          >
            <Text style={styles.title}>{title}</Text>
          </Pressable>
        ))}
      </View>
      <View style={[isBelow ? styles.arrowUp : styles.arrowDown, { marginLeft: arrowLeft }]}>
        <Svg width={arrowWidth} height={arrowHeight}>
          <Polygon points={`0,0 ${arrowWidth},0 ${arrowWidth / 2},${arrowHeight}`} fill={AppColors.grey33} />
        </Svg>
      </View>
    </View>
  );
}

const styles = scaledStyles(() => ({
  place: { position: 'absolute' },
  below: { flexDirection: 'column-reverse' },
  arrowDown: { marginTop: -0.5 },
  arrowUp: { marginBottom: -0.5, transform: [{ scaleY: -1 }] },
  bar: { flexDirection: 'row', overflow: 'hidden', backgroundColor: AppColors.grey33 },
  entry: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  divided: { borderLeftWidth: w(0.5), borderLeftColor: AppColors.grey66 },
  title: { color: AppColors.white, fontSize: sp(13) },
}));
