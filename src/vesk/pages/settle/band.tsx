import { hLine } from '@/vesk_base/res/gaps';

import { SettleColors } from './settle_colors';

/** The grey strip between two blocks of the page. */
export const Band = ({ height = 8 }: { height?: number }) => hLine(height, { color: SettleColors.band });
