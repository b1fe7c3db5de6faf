import { Pressable, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { scaledStyles, sp, w } from '@/platform/screen';
import { StatusBar } from '@/platform/view/status_bar';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { askToConfirm } from '@/vesk_base/widgets/dialogs/ask_to_confirm';

import { ApplyStatus } from '../../../entity/settle/designer_apply_entities';
import { R } from '../../../res/r';
import { Icon } from '../../../widgets/icon';
import { useForm } from '../use_form';

export const TITLE = '成为云设计师';

const STEPS = ['申请入驻', '入驻审核', '闯关', '入驻成功'];
const FAILED = '#FF8E70';

/** The picture for each status, and the index of the last step that the application has reached. */
const PROGRESS: Partial<Record<ApplyStatus, { picture: string; step: number; hasFailed?: boolean }>> = {
  [ApplyStatus.none]: { picture: R.assetsImagesDesignerSettleFirstStart, step: 0 },
  [ApplyStatus.submitted]: { picture: R.assetsImagesDesignerSettleSecondStart, step: 1 },
  [ApplyStatus.reviewFailed]: { picture: R.assetsImagesDesignerSettleSecondFail, step: 1, hasFailed: true },
  [ApplyStatus.reviewPassed]: { picture: R.assetsImagesDesignerSettleThirdStart, step: 2 },
  [ApplyStatus.challengeFailed]: { picture: R.assetsImagesDesignerSettleThirdFail, step: 2, hasFailed: true },
  [ApplyStatus.challengePassed]: { picture: R.assetsImagesDesignerSettleFourthStart, step: 3 },
  [ApplyStatus.settledIn]: { picture: R.assetsImagesDesignerSettleFourthEnd, step: 3 },
};

/** The header of the page, with the back button and the progress of the application. */
export function DesignerStatusWidget({ onLeave }: { onLeave: () => void }) {
  const form = useForm();
  const back = async () => {
    if (!form.isShowBackDialog || (await confirmLeaving())) onLeave();
  };
  return (
    <View style={styles.header}>
      <StatusBar barStyle="light-content" />
      {ImageUtil.loadAssetImage(R.assetsImagesDesignerSettleIcBgImg, {
        width: '100%',
        height: w(210),
        fit: 'cover',
      })}
      <View style={[styles.appBar, { top: useSafeAreaInsets().top }]}>
        <Pressable accessibilityRole="button" accessibilityLabel="返回" onPress={() => void back()}>
          <Icon name={R.assetsImagesDigitalHomeIcBackWhite} size={40} />
        </Pressable>
        <Text accessibilityRole="header" style={styles.title}>
          {TITLE}
        </Text>
      </View>
      <View style={styles.card}>
        <Progress status={form.status} />
      </View>
    </View>
  );
}

function Progress({ status }: { status: ApplyStatus }) {
  const progress = PROGRESS[status];
  if (!progress) return null;
  const { picture, step, hasFailed } = progress;
  const colorOf = (index: number) => {
    if (index > step) return AppColors.grey99;
    return index === step && hasFailed ? FAILED : AppColors.theme;
  };
  return (
    <>
      {ImageUtil.loadAssetImage(picture, { width: w(294), height: w(32), fit: 'fill' })}
      <View style={styles.steps}>
        {STEPS.map((label, index) => (
          <Text key={label} style={[styles.step, { color: colorOf(index) }]}>
            {label}
          </Text>
        ))}
      </View>
    </>
  );
}

const confirmLeaving = () =>
  askToConfirm({
    title: '是否确认取消入驻？',
    text: '取消后已填写的信息不会被保存',
    textStyle: styles.warning,
    mustAnswer: true,
  });

const styles = scaledStyles(() => ({
  header: { height: w(252), backgroundColor: AppColors.white },
  appBar: { position: 'absolute', flexDirection: 'row', alignItems: 'center' },
  title: {
    width: w(295),
    color: AppColors.white,
    fontSize: sp(16),
    fontWeight: FontWeightExt.medium,
    textAlign: 'center',
  },
  card: {
    position: 'absolute',
    top: w(146),
    left: w(16),
    right: w(16),
    alignItems: 'center',
    gap: w(8),
    height: w(90),
    paddingVertical: w(16),
    borderRadius: w(8),
    backgroundColor: AppColors.white,
    boxShadow: [{ offsetX: 0, offsetY: w(6), blurRadius: w(8), color: '#6A858224' }],
  },
  steps: { flexDirection: 'row', alignSelf: 'stretch' },
  step: { flex: 1, fontSize: sp(12), lineHeight: sp(17), textAlign: 'center' },
  warning: { color: AppColors.grey99, fontSize: sp(12) },
}));
