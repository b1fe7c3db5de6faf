import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';

/** The styles that the cards of topics and of cases share. */
export const cardStyles = scaledStyles(() => ({
  card: {
    borderRadius: w(8),
    backgroundColor: AppColors.white,
    boxShadow: [{ offsetX: 0, offsetY: w(28), blurRadius: w(32), spreadDistance: w(-8), color: '#0B3F3E0D' }],
  },
  title: { marginTop: w(16), marginHorizontal: w(16), height: w(22), lineHeight: w(22) },
  remark: {
    marginTop: w(4),
    marginHorizontal: w(16),
    color: AppColors.grey99,
    fontSize: sp(14),
    lineHeight: sp(14) * 1.4,
  },
}));
