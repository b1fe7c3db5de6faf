import { Platform, Text } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';

import { openAgreement } from '../../../utils/open_web_page';
import { chooseWork } from '../answers/choose_work';
import { Appear } from '../appear';
import { TapArea } from '../buttons';
import { ConversationType, isText, type SmartImEntity } from '../smart_im_entity';
import type { SmartImVM } from '../smart_im_vm';
import { MatchWorkerWidget } from '../workers/match_worker_widget';
import { HelperBubble } from './helper_container';
import { PhotoAnswer, TextAnswer } from './host_container';
import { Recommendation } from './recommendation';

interface Props {
  model: SmartImVM;
  step: SmartImEntity;
}

export function ChatItem({ model, step }: Props) {
  switch (step.conversationType) {
    case ConversationType.Contract:
      return <ContractCard />;
    case ConversationType.Greet:
      return <HelperBubble text={step.helper} spareLines={Platform.OS === 'ios' ? -1 : -0.7} />;
    case ConversationType.Recommend:
      return <Recommendation model={model} step={step} />;
    case ConversationType.Search:
      return <MatchWorkerWidget model={model} />;
    default:
      return <Question model={model} step={step} />;
  }
}

function Question({ model, step }: Props) {
  const isWork = step.conversationType === ConversationType.WorkerType;
  // After a construction item, the assistant recommends a worker type. The link to change the work is then beside that.
  const needEdit = !(isWork && model.stepOf(ConversationType.Recommend));
  const reopen = () => {
    if (model.deleteAfterEditEntityInfo(step) && isWork) chooseWork(model);
  };
  const editTap = needEdit && !model.intentionCreated ? reopen : undefined;
  const forceHeight = isWork ? (needEdit ? 80 : 60) : undefined;
  return (
    <>
      <HelperBubble text={step.helper} spareLines={1} />
      {step.answers.map((answer, index) => (
        <Appear key={index}>
          {isText(answer) ? (
            <TextAnswer text={answer} editTap={editTap} forceHeight={forceHeight} />
          ) : (
            <PhotoAnswer path={answer.path} editTap={editTap} />
          )}
        </Appear>
      ))}
    </>
  );
}

const ContractCard = () => (
  <TapArea accessibilityRole="link" onTap={() => openAgreement('用户协议')} style={styles.contract}>
    <Text style={styles.contractText}>
      查看<Text style={styles.agreement}>《用户协议》</Text>
      ，如继续操作表示您已悉知了相关内容。您的信息会被严格保密，请放心使用！
    </Text>
  </TapArea>
);

const styles = scaledStyles(() => ({
  contract: {
    width: w(335),
    minHeight: w(44),
    alignSelf: 'center',
    justifyContent: 'center',
    marginTop: w(12),
    marginBottom: w(24),
    paddingHorizontal: w(12),
    paddingVertical: w(5),
    borderRadius: w(8),
    backgroundColor: '#000000A6',
  },
  contractText: {
    color: AppColors.white,
    fontSize: sp(12),
    lineHeight: Platform.OS === 'android' ? sp(12 * 1.2) : undefined,
    textAlign: 'center',
  },
  agreement: { color: AppColors.theme },
}));
