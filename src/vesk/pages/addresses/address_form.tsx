import type { ReactNode } from 'react';
import { Pressable, ScrollView, Text, View } from 'react-native';

import { keyboard } from '@/platform/input/keyboard';
import { h, scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { PHONE_NUMBER } from '@/vesk_base/utils/text_formatters';
import { ToggleSwitch } from '@/vesk_base/widgets/buttons/toggle_switch';
import { MDivide } from '@/vesk_base/widgets/small_widgets';

import { R } from '../../res/r';
import { AppTheme } from '../../res/theme/app_theme';
import { showRegionSheet } from '../../widgets/city_picker/region_sheet';
import { ClearableTextInput } from '../../widgets/clearable_text_input';
import { Icon } from '../../widgets/icon';
import { type AddOrEditDeliveryAddressVM, TAGS } from './add_or_edit_delivery_address_vm';

type Props = { model: AddOrEditDeliveryAddressVM };

const withoutKeyboard = (action: () => void) => () => {
  keyboard.dismiss();
  action();
};

export function AddressForm({ model }: Props) {
  const field = (name: keyof typeof model.texts, label: string) => ({
    accessibilityLabel: label,
    value: model.texts[name],
    onChangeText: (text: string) => model.setText(name, text),
  });
  const selectRegion = () =>
    showRegionSheet({
      current: model.region,
      onResult: region => model.setRegion(region),
      style: styles.regionSheet,
    });

  return (
    <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.form}>
      <View style={styles.band}>
        <FormItem title="收货人">
          <ClearableTextInput {...field('receiver', '收货人')} placeholder="请填写收货人姓名" />
        </FormItem>
        <FormItem title="手机号码">
          <ClearableTextInput
            {...field('phone', '手机号码')}
            placeholder="请填写收货人手机号"
            keyboardType="decimal-pad"
            inputAccessoryViewButtonLabel="完成"
            formatters={PHONE_NUMBER}
          />
        </FormItem>
        <Pressable accessibilityRole="button" onPress={withoutKeyboard(selectRegion)}>
          <FormItem title="所在地区">
            <Text numberOfLines={2} style={[styles.region, !model.regionText && AppTheme.greyHintBB14]}>
              {model.regionText || '省市区县、乡镇等'}
            </Text>
            <Icon name={R.assetsImagesMineAddOrEditAddressMoreIcon} size={16} />
          </FormItem>
        </Pressable>
        <FormItem title="详细地址">
          <ClearableTextInput
            {...field('address', '详细地址')}
            placeholder="街道、楼牌号等"
            maxLines={Infinity}
            // Otherwise iOS scrolls the text within the field, and the field stays behind the keyboard.
            scrollEnabled={false}
          />
        </FormItem>
      </View>
      <TagSection model={model} />
      <View style={[styles.band, styles.row, styles.defaultSection]}>
        <View style={styles.defaultTexts}>
          <Text style={AppTheme.black1114}>设置为默认地址</Text>
          <Text style={AppTheme.grey9912}>提醒：每次下单会默认使用该地址</Text>
        </View>
        <ToggleSwitch
          label="设置为默认地址"
          value={model.defaulted}
          onChange={withoutKeyboard(() => model.switchDefault())}
        />
      </View>
    </ScrollView>
  );
}

const FormItem = ({ title, children }: { title: string; children: ReactNode }) => (
  <>
    <View style={styles.row}>
      <Text style={styles.label}>
        <Text style={styles.mark}>*</Text>
        {title}
      </Text>
      {children}
    </View>
    <MDivide margin={w(16)} color={AppColors.greyEE} />
  </>
);

const TagSection = ({ model }: Props) => (
  <View style={[styles.band, styles.row]}>
    <Text style={styles.label}>标签</Text>
    <ScrollView
      horizontal
      role="radiogroup"
      keyboardShouldPersistTaps="handled"
      showsHorizontalScrollIndicator={false}
      contentContainerStyle={styles.tags}
    >
      {TAGS.map(tag => {
        const isSelected = model.isSelected(tag);
        return (
          <Pressable
            key={tag.tag}
            accessibilityRole="radio"
            aria-checked={isSelected}
            style={[styles.tag, isSelected && styles.selectedTag]}
            onPress={withoutKeyboard(() => model.toggleTag(tag))}
          >
            <Text style={isSelected ? AppTheme.theme13 : AppTheme.grey3313}>{tag.tagName}</Text>
          </Pressable>
        );
      })}
    </ScrollView>
  </View>
);

const styles = scaledStyles(() => ({
  form: { gap: w(8), paddingVertical: w(8) },
  band: { backgroundColor: AppColors.white },
  row: { minHeight: w(58), flexDirection: 'row', alignItems: 'center', gap: w(8), paddingHorizontal: w(16) },
  label: { ...AppTheme.black1114, width: w(78) },
  mark: { color: AppColors.red3347 },
  region: { ...AppTheme.black1114, flex: 1 },
  regionSheet: { height: h(630), borderTopLeftRadius: w(16), borderTopRightRadius: w(16) },
  tags: { alignItems: 'center', gap: w(12) },
  tag: {
    minWidth: w(58),
    height: w(28),
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: w(12),
    borderRadius: w(14),
    borderWidth: 0.5,
    borderColor: '#F5F5F5',
    backgroundColor: '#F5F5F5',
  },
  selectedTag: { borderColor: AppColors.theme, backgroundColor: '#E8FAFA' },
  defaultSection: { paddingVertical: w(16) },
  defaultTexts: { flex: 1, gap: w(4) },
}));
