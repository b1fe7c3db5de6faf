import { type ReactNode, useRef, useState } from 'react';
import { ScrollView, Text, View } from 'react-native';

import { keyboard } from '@/platform/input/keyboard';
import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import {
  allowOnly,
  limitLength,
  plainLetters,
  PrecisionLimitFormatter,
} from '@/vesk_base/utils/text_formatters';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { FormattedTextInput } from '@/vesk_base/widgets/input/formatted_text_input';

import { HOUSE_STRUCTURES } from '../../../entity/houses/estate_entity';
import { AppTheme } from '../../../res/theme/app_theme';
import { BottomBar } from '../../../widgets/bottom_bar';
import { showRegionSheet } from '../../../widgets/city_picker/region_sheet';
import { KeyboardBar } from '../../../widgets/keyboard_bar';
import { MyDate } from '../../../widgets/picker/my_date';
import { MyPicker } from '../../../widgets/picker/my_picker';
import { VeskPickerTool } from '../../../widgets/picker/vesk_picker_tool';
import { ChoiceChipItem } from '../parts/choice_chips';
import { FormBlock, FormRow, PlanChoice, RowDivider, SelectionRow } from '../parts/form_rows';
import { type HouseFormVM, roomColumns, type TextField } from './house_form_vm';

/** `home` is the form of the digital home (数字家, a house's dashboard), the other that of services and checkout. */
type Edition = 'home' | 'construction';

interface Props {
  model: HouseFormVM;
  edition: Edition;
  /** Shown above the rows. */
  header?: ReactNode;
  saveButton: ReactNode;
}

/** The rows of both house forms, and the bar below them. */
export function HouseForm({ model, edition, header, saveButton }: Props) {
  const [isTyping, setTyping] = useState(false);
  const [pickedDate, setPickedDate] = useState<Date | null>(null);
  const scroll = useRef<ScrollView>(null);
  const isDateAwaited = useRef(false);
  const { isLocked } = model;
  const textRow = { model, edition, onTyping: setTyping };

  const selection = (open: () => void, isRequired = true) => ({
    isRequired: isRequired && !isLocked,
    hasArrow: !isLocked,
    onPress: isLocked ? () => tellLocked(edition, '房屋已经锁定, 暂时不支持修改') : open,
  });
  const pickRegion = () =>
    showRegionSheet({ current: model.pickedRegion, onResult: it => model.setRegion(it) });
  const pickRooms = () =>
    VeskPickerTool.showArrayPicker(
      counts => model.setRoomCounts(counts),
      roomColumns(model.roomCounts),
      model.roomCounts,
    );
  const pickDate = () => {
    model.noteEdit();
    const onConfirm = (date: Date) => {
      setPickedDate(date);
      model.setDate(MyDate.format(date));
    };
    MyPicker.showDatePicker(onConfirm, { current: pickedDate, start: MyDate.getNow() });
  };
  const setPlan = (hasPlan: boolean) => {
    keyboard.dismiss();
    isDateAwaited.current = edition === 'home' && hasPlan && !model.hasPlan;
    model.setPlan(hasPlan);
  };
  const showDateRow = () => {
    if (isDateAwaited.current) scroll.current?.scrollToEnd({ animated: false });
    isDateAwaited.current = false;
  };

  return (
    <>
      <ScrollView ref={scroll} keyboardShouldPersistTaps="handled" onContentSizeChange={showDateRow}>
        {header}
        <View style={[styles.rows, edition === 'home' && styles.closingGap]}>
          <SelectionRow
            label="城市"
            value={model.region?.area ?? null}
            placeholder="请选择城市"
            {...selection(pickRegion)}
          />
          <RowDivider />
          <TextRow {...textRow} field="housingEstate" label="小区名称" hint="请输入小区名称" isRequired />
          <RowDivider />
          <TextRow {...textRow} field="address" label="街道门牌" hint="请输入门牌号" />
          <RowDivider />
          <StructureChoice model={model} />
          <RowDivider />
          <TextRow {...textRow} field="insideArea" label="房屋面积" hint="请输入面积" isRequired />
          <RowDivider />
          <SelectionRow
            label="户型"
            value={model.roomsText}
            placeholder="请选择您的户型"
            {...selection(pickRooms, false)}
          />
          {model.asksForPlan && (
            <>
              <RowDivider />
              <PlanChoice hasPlan={model.hasPlan} onChange={setPlan} />
            </>
          )}
          {model.hasPlan && (
            <>
              <RowDivider />
              <SelectionRow
                label="日期"
                value={isLocked ? '' : model.dateText}
                placeholder="请选择改造时间"
                {...selection(pickDate)}
              />
            </>
          )}
        </View>
      </ScrollView>
      {isTyping ? <KeyboardBar /> : saveButton && <BottomBar>{saveButton}</BottomBar>}
    </>
  );
}

const tellLocked = (edition: Edition, text: string) =>
  edition === 'home' ? ToastUtil.showNegativeToast(text) : ToastUtil.show(text);

const StructureChoice = ({ model }: { model: HouseFormVM }) => (
  <FormBlock label="楼型" isRequired={!model.isLocked}>
    <ScrollView
      horizontal
      role="radiogroup"
      keyboardShouldPersistTaps="handled"
      showsHorizontalScrollIndicator={false}
      contentContainerStyle={styles.chips}
    >
      {HOUSE_STRUCTURES.map((label, index) => {
        const choose = () => {
          keyboard.dismiss();
          model.setStructure(index + 1);
        };
        return (
          <ChoiceChipItem
            key={label}
            label={label}
            selected={model.houseStructure === index + 1}
            onPress={model.isLocked ? undefined : choose}
          />
        );
      })}
    </ScrollView>
  </FormBlock>
);

const NAME_FORMAT = [plainLetters, limitLength(50)];
const AREA_FORMATS = {
  home: [PrecisionLimitFormatter(2), limitLength(7), allowOnly(/[\d.]/)],
  construction: [PrecisionLimitFormatter(2), allowOnly(/[\d.]/)],
};

interface TextRowProps extends Pick<Props, 'model' | 'edition'> {
  field: TextField;
  label: string;
  hint: string;
  isRequired?: boolean;
  onTyping: (isTyping: boolean) => void;
}

function TextRow({ model, edition, field, hint, onTyping, ...row }: TextRowProps) {
  const text = model.texts[field];
  const isArea = field === 'insideArea';

  if (model.isLocked) {
    const isHome = edition === 'home';
    return (
      <FormRow {...row} onPress={() => tellLocked(edition, '房屋锁定暂不支持修改')}>
        <Text numberOfLines={isHome ? 1 : undefined} style={styles.locked}>
          {isArea && isHome ? `${text}m²` : text}
        </Text>
      </FormRow>
    );
  }
  return (
    <FormRow {...row}>
      <FormattedTextInput
        accessibilityLabel={row.label}
        value={text}
        placeholder={hint}
        placeholderTextColor={AppColors.greyBB}
        keyboardType={isArea ? 'decimal-pad' : 'default'}
        // On iOS `returnKeyType` adds the system's toolbar to a number pad; the form shows a `KeyboardBar` of its own.
        returnKeyType={isArea ? undefined : 'done'}
        formatters={isArea ? AREA_FORMATS[edition] : NAME_FORMAT}
        style={styles.input}
        onChangeText={it => model.setText(field, it)}
        onFocus={() => onTyping(true)}
        onBlur={() => onTyping(false)}
      />
      {isArea && text !== '' && <Text style={AppTheme.black1114}>m²</Text>}
    </FormRow>
  );
}

const styles = scaledStyles(() => ({
  rows: { paddingTop: w(8) },
  closingGap: { paddingBottom: w(24) },
  chips: { gap: w(10), paddingHorizontal: w(16) },
  locked: { ...AppTheme.black1114, flexShrink: 1, paddingVertical: w(8), textAlign: 'right' },
  input: {
    ...AppTheme.black1114,
    flex: 1,
    minWidth: 0,
    alignSelf: 'stretch',
    padding: 0,
    textAlign: 'right',
    outlineWidth: 0,
    outlineStyle: 'solid',
  },
}));
