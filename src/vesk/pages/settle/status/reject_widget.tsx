import { Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';

import { ApplyStatus } from '../../../entity/settle/designer_apply_entities';
import { Band } from '../band';
import { useForm } from '../use_form';

const NEXT = '后续入驻流程将会由相关负责人线下联系您完成。';

/** The notices by status. If `hasPassed` is false, the reviewer's reason is added to the text. */
const NOTICES: Partial<Record<ApplyStatus, { caption: string; hasPassed: boolean; text: string }>> = {
  [ApplyStatus.reviewFailed]: { caption: '审核状态：', hasPassed: false, text: '未通过原因：' },
  [ApplyStatus.reviewPassed]: {
    caption: '审核状态：',
    hasPassed: true,
    text: `恭喜您，申请Terravo成为云平台设计师初审通过！${NEXT}`,
  },
  [ApplyStatus.challengeFailed]: { caption: '当前状态：', hasPassed: false, text: '' },
  [ApplyStatus.challengePassed]: {
    caption: '当前状态：',
    hasPassed: true,
    text: `恭喜您，通过Terravo成为云设计师闯关！${NEXT}`,
  },
};

/** Shows the result of the last step of the review. */
export function RejectWidget() {
  const { status, applyEntity, isShowForm } = useForm();
  const notice = NOTICES[status];
  if (!notice) return null;
  const { caption, hasPassed, text } = notice;
  return (
    <>
      <Band />
      <View style={styles.notice}>
        <View style={styles.statusLine}>
          <Text style={styles.caption}>{caption}</Text>
          <View style={[styles.badge, hasPassed ? styles.passedBadge : styles.failedBadge]}>
            <Text style={[styles.caption, hasPassed ? styles.passed : styles.failed]}>
              {hasPassed ? '已通过' : '未通过'}
            </Text>
          </View>
        </View>
        <Text style={styles.explanation}>{hasPassed ? text : text + (applyEntity.reason ?? '')}</Text>
      </View>
      {isShowForm && <Band />}
    </>
  );
}

const styles = scaledStyles(() => ({
  notice: { gap: w(12), padding: w(16) },
  statusLine: { flexDirection: 'row', alignItems: 'center', gap: w(2) },
  caption: { color: AppColors.black11, fontSize: sp(16), fontWeight: '700' },
  badge: { alignItems: 'center', justifyContent: 'center', width: w(68), height: w(28), borderRadius: w(4) },
  passedBadge: { backgroundColor: '#EDFFF5' },
  failedBadge: { backgroundColor: '#FFF4F2' },
  passed: { color: '#00C859' },
  failed: { color: '#F64134' },
  explanation: { color: AppColors.grey33, fontSize: sp(14), lineHeight: sp(22) },
}));
