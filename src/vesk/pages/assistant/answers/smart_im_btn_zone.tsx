/*
 * Offers the controls that fit the type of the model's last step: buttons for the site, the date
 * or the work, and a widget of its own for the requirements. The answers go straight to the model,
 * and nothing is stored here. The components do not subscribe to the model, so they rely on their
 * parent to redraw them after a change.
 */
import { View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { useBottomInset } from '@/vesk_base/widgets/input/use_bottom_inset';

import { MyPicker } from '../../../widgets/picker/my_picker';
import { Appear } from '../appear';
import { FilledButton, HollowButton } from '../buttons';
import { ConversationType } from '../smart_im_entity';
import type { SmartImVM } from '../smart_im_vm';
import { chooseWork } from './choose_work';
import { showHouseSheet } from './house_sheet';
import { SmartUserNeedWidget } from './smart_user_need_widget';

/** The bar below the conversation, with the controls to answer its last question. */
export function SmartImBtnZone({ model }: { model: SmartImVM }) {
  const bottom = useBottomInset();
  // Also serves as the key of Appear below: a new type of question mounts it afresh, which
  // restarts the fade and the short time without touches. The requirements widget brings its own
  // Appear.
  const type = model.lastStep.conversationType;
  return (
    <View style={[styles.zone, { paddingBottom: w(8) + bottom }]}>
      {type === ConversationType.Need ? (
        <SmartUserNeedWidget model={model} />
      ) : (
        <Appear key={type}>
          <View style={styles.row}>
            <StepButtons model={model} />
          </View>
        </Appear>
      )}
    </View>
  );
}

/**
 * Types without a case of their own get the button to choose work. An uncertain date is still an
 * answer: addDate is then called without an argument.
 */
function StepButtons({ model }: { model: SmartImVM }) {
  switch (model.lastStep.conversationType) {
    case ConversationType.Address:
      return <FilledButton title="选择施工位置" style={styles.fill} onTap={() => showHouseSheet(model)} />;
    case ConversationType.Date:
      return (
        <>
          <FilledButton title="选择施工时间" style={styles.fill} onTap={() => chooseDate(model)} />
          <HollowButton title="不确定时间" style={styles.fill} onTap={() => model.addDate()} />
        </>
      );
    default:
      return <FilledButton title="选择施工项/工种" style={styles.fill} onTap={() => chooseWork(model)} />;
  }
}

const chooseDate = (model: SmartImVM) =>
  MyPicker.showDatePicker(date => {
    // A refused date is not passed on, so the question about the date stays open.
    if (model.isBeforeDate(date)) ToastUtil.show('施工时间不可早于今日');
    else model.addDate(date);
  });

const styles = scaledStyles(() => ({
  zone: { paddingTop: w(8), backgroundColor: AppColors.white },
  row: { flexDirection: 'row', gap: w(16), paddingHorizontal: w(16) },
  fill: { flex: 1 },
}));
