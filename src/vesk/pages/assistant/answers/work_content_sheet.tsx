/*
 * Shows worker types on the left and the items of the current type on the right, where the user
 * ticks the work that is wanted. The lists and the current type live in the model, while the ticks
 * live in a WorkSelection that belongs to one opening of the sheet. Nothing reaches the model's
 * answers until the confirm button hands over the selection and closes the sheet.
 */
import { type ReactNode, useState } from 'react';
import { Pressable, ScrollView, Text, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { showModalBottomSheet } from '@/vesk_base/widgets/dialogs/bottom_sheet';
import { listGesture } from '@/vesk_base/widgets/list_gesture';
import { underLoading } from '@/vesk_base/widgets/loading/under_loading';
import { useSelector } from '@/vesk_base/widgets/provider_widget';

import { R } from '../../../res/r';
import { Icon } from '../../../widgets/icon';
import { FilledButton } from '../buttons';
import type { SmartImVM } from '../smart_im_vm';
import { WorkSelection } from '../work_selection';
import { SheetFrame } from './sheet_frame';

/** Lets the user choose other work than the assistant has recommended. Nothing is ticked at first. */
export function showWorkerTypeSheet(model: SmartImVM) {
  // The model may refuse the change, and then neither the sheet nor a request is started.
  if (!model.mayModify()) return;
  void showModalBottomSheet(close => <WorkContentSheet model={model} close={close} />);
  // Worker types are requested only while the list is empty. The sheet is already open by then, so
  // it has to cope with an empty list.
  if (!model.workerTypeList.length) void underLoading(model.refreshWorkerTypes());
}

function WorkContentSheet({ model, close }: { model: SmartImVM; close: () => void }) {
  useSelector(model, it => it.refreshCount);
  // Created in the initializer so that the ticks survive redraws and switching between worker
  // types. The next opening starts with a new one.
  const [selection] = useState(() => new WorkSelection());
  // WorkSelection is changed in place, which React cannot notice. Each new empty object differs
  // from the last one, so setting it forces a redraw; a change made outside tick would stay
  // invisible.
  const [, redraw] = useState({});
  const tick = (change: () => void) => {
    change();
    redraw({});
  };
  // With nothing ticked, selectedWorkContents is null. That is a valid answer, which keeps the
  // recommended work, so there is no check here.
  const confirm = () => {
    model.addModifyCard(selection.selectedWorkContents);
    close();
  };
  // Undefined while the list is empty; the right column is then left out.
  const shown = model.workerTypeList[model.selectedWorkerTypeIndex];
  // Besides naming the type in the selection, the code is the key of the right column. Switching
  // to a type with another code mounts a new column, which starts at the top instead of at the old
  // scroll position. Items without an id get no row, as a tick could not be recorded for them.
  const code = shown?.workerType ?? 0;

  return (
    <SheetFrame title="选择施工内容" height={430} close={close}>
      <View style={styles.columns}>
        <View style={styles.types}>
          <Column>
            {model.workerTypeList.map((type, index) => (
              <Pressable
                key={index}
                accessibilityRole="tab"
                aria-selected={type === shown}
                style={[styles.typeRow, type === shown && styles.shownRow]}
                onPress={() => model.switchSelectedWorkerType(index)}
              >
                <View style={[styles.mark, type === shown && styles.filled]} />
                <Text numberOfLines={1} style={styles.typeName}>
                  {type.workerTypeName}
                </Text>
              </Pressable>
            ))}
          </Column>
        </View>
        {shown && (
          <View key={code} style={styles.fill}>
            <Column>
              <TickRow
                name="全部施工项"
                isTicked={selection.isAllSelected(shown)}
                onPress={() => tick(() => selection.selectAllWorkOfWorkType(shown))}
              />
              {shown.items?.map(
                ({ id, name }) =>
                  id !== null && (
                    <TickRow
                      key={id}
                      name={name}
                      isTicked={selection.isWorkContentSelected(code, id)}
                      onPress={() => tick(() => selection.tapWorkerContent(code, id))}
                    />
                  ),
              )}
            </Column>
          </View>
        )}
      </View>
      <FilledButton title="确定" colors={['#22D3B7', '#2BD7E1']} style={styles.confirm} onTap={confirm} />
    </SheetFrame>
  );
}

/**
 * Each column scrolls on its own. The gesture is created once per column, so redraws after a tick
 * do not hand the detector a new one.
 */
function Column({ children }: { children: ReactNode }) {
  // Without this, scrolling the list would drag the sheet as well.
  const [scrolling] = useState(() => listGesture().disallowInterruption(true));
  return (
    <GestureDetector gesture={scrolling} touchAction="pan-y">
      <ScrollView showsVerticalScrollIndicator={false}>{children}</ScrollView>
    </GestureDetector>
  );
}

/**
 * Holds no state: the tick shown comes from the selection, so a press has to lead to a redraw of
 * the sheet. The same row serves for single items and for the one that ticks them all.
 */
const TickRow = ({
  name,
  isTicked,
  onPress,
}: {
  name: string | null;
  isTicked: boolean;
  onPress: () => void;
}) => (
  <Pressable accessibilityRole="checkbox" aria-checked={isTicked} style={styles.tickRow} onPress={onPress}>
    <Text numberOfLines={2} style={styles.itemName}>
      {name}
    </Text>
    <View style={[styles.box, isTicked ? styles.filled : styles.empty]}>
      {isTicked && <Icon name={R.assetsImagesWorkerForemanIcSmartImCheckWhite} size={14} />}
    </View>
  </Pressable>
);

/**
 * The mark keeps its width of 2 in rows that are not current and merely lacks the fill, so the
 * names do not shift when another type is chosen. The same fill colours ticked boxes.
 */
const styles = scaledStyles(() => ({
  fill: { flex: 1 },
  columns: { flex: 1, flexDirection: 'row' },
  types: { width: w(142), backgroundColor: '#F8F8F8' },
  typeRow: { height: w(52), flexDirection: 'row', alignItems: 'center', gap: w(8), paddingHorizontal: w(16) },
  shownRow: { backgroundColor: AppColors.white },
  mark: { width: w(2), height: w(14) },
  typeName: { flex: 1, color: AppColors.grey33, fontSize: sp(15) },
  tickRow: {
    height: w(52),
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: w(20),
  },
  itemName: { width: w(160), color: AppColors.grey66, fontSize: sp(15) },
  box: { width: w(20), height: w(20), alignItems: 'center', justifyContent: 'center', borderRadius: w(4) },
  filled: { backgroundColor: AppColors.theme },
  empty: { borderWidth: w(1), borderColor: '#D1D1D1' },
  confirm: { marginHorizontal: w(70), marginVertical: w(5) },
}));
