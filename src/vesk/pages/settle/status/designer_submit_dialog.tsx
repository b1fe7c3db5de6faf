import { Pressable, StyleSheet, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { BackGuard } from '@/vesk_base/widgets/back_guard';

import { R } from '../../../res/r';
import { Icon } from '../../../widgets/icon';
import { SettleColors } from '../settle_colors';

/** Closes only with its button, which leaves the page, so that the user cannot go back to the sent form. */
export const DesignerSubmitDialog = ({ onConfirm }: { onConfirm: () => void }) => (
  <BackGuard onWillPop={() => false}>
    <View role="dialog" aria-modal style={styles.card}>
      <Icon name={R.assetsImagesDesignerSettleSubmitSuccess} size={64} />
      <Text style={styles.title}>提交成功</Text>
      <Text style={styles.description}>感谢您的申请，审核通过后我们会第一时间联系您～</Text>
      <Pressable accessibilityRole="button" style={styles.button} onPress={onConfirm}>
        <Text style={styles.buttonText}>返回</Text>
      </Pressable>
    </View>
  </BackGuard>
);

const styles = scaledStyles(() => ({
  card: {
    alignSelf: 'stretch',
    alignItems: 'center',
    marginHorizontal: w(47),
    paddingTop: w(24),
    borderRadius: w(12),
    backgroundColor: AppColors.white,
  },
  title: { marginTop: w(24), color: AppColors.black11, fontSize: sp(16), fontWeight: FontWeightExt.medium },
  description: {
    marginTop: w(12),
    marginBottom: w(24),
    marginHorizontal: w(16),
    color: AppColors.grey99,
    fontSize: sp(13),
    lineHeight: sp(19),
    textAlign: 'center',
  },
  button: {
    alignSelf: 'stretch',
    alignItems: 'center',
    paddingVertical: w(14),
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: SettleColors.line,
  },
  buttonText: { color: AppColors.theme, fontSize: sp(15), fontWeight: FontWeightExt.medium },
}));
