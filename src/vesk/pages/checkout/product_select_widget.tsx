import { useEffect, useRef, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { afterPaint } from '@/platform/view/frame';
import { keepFocus } from '@/platform/input/keep_focus';
import { keyboard } from '@/platform/input/keyboard';
import { screen, sp, w } from '@/platform/screen';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { NetworkImageUtil } from '@/vesk_base/utils/network_image';
import { GradientBgButton } from '@/vesk_base/widgets/gradient_bg_button';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';
import { useKeyboardHeight } from '@/vesk_base/widgets/use_keyboard_height';

import type { ProductSkuEntity, SkuAndProperties } from '../../entity/checkout/product_sku_entity';
import { R } from '../../res/r';
import { AppColors } from '@/vesk_base/res/app_colors';
import { AppTheme } from '../../res/theme/app_theme';
import { allowOnly, limitLength } from '@/vesk_base/utils/text_formatters';
import { FormattedTextInput } from '@/vesk_base/widgets/formatted_text_input';
import { ProductSelectViewModel } from './product_select_view_model';
import { priceParts, yuan } from '@/vesk_base/utils/money';

const QUANTITY = [allowOnly(/\d/), limitLength(4)];

export interface ProductChoice {
  sku: SkuAndProperties;
  quantity: number;
}

interface Props {
  /** Keeps the chosen values. */
  product: ProductSkuEntity;
  /** Called with nothing when the user wants nothing. */
  onDone: (choice?: ProductChoice) => void;
}

/** The sheet in which the user chooses a variant of a product and how many of it. */
export function ProductSelectWidget({ product, onDone }: Props) {
  const [model] = useState(() => new ProductSelectViewModel(product));
  return <ProviderWidget model={model} builder={() => <Panel model={model} onDone={onDone} />} />;
}

type PanelProps = { model: ProductSelectViewModel } & Pick<Props, 'onDone'>;

function Panel({ model, onDone }: PanelProps) {
  const { bottom } = useSafeAreaInsets();
  const keyboardHeight = useKeyboardHeight();
  const list = useRef<ScrollView>(null);
  // The sheet follows a finger only beside the list.
  const [scrolling] = useState(() => Gesture.Native().disallowInterruption(true));
  const { defaultProperties, properties } = model.product;
  const count = defaultProperties?.length;

  useEffect(() => {
    // A phone that puts its keyboard away may leave the field its focus.
    let isOpen = keyboard.height > 0;
    return keyboard.listen(height => {
      if (isOpen && height === 0) keyboard.dismiss();
      isOpen = height > 0;
    });
  }, []);
  // The quantity stays in view while the panel changes its height.
  const { isEditing } = model;
  useEffect(() => afterPaint(() => list.current?.scrollToEnd({ animated: isEditing })), [isEditing]);

  const height = () => {
    if (isEditing) return w(330);
    if (count === 1) return w(370) + bottom;
    return count === 2 ? w(450) + bottom : 0.84 * screen.height;
  };

  return (
    <View style={[styles.panel, { height: height() + keyboardHeight, paddingBottom: keyboardHeight }]}>
      <ProductHeader model={model} onClose={() => onDone()} />
      <GestureDetector gesture={scrolling}>
        <ScrollView
          ref={list}
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={{ paddingHorizontal: w(16), paddingTop: w(24) }}
        >
          {properties?.slice(0, count).map(({ name, values }, index) => (
            <View key={index} accessibilityRole="radiogroup" accessibilityLabel={name ?? ''}>
              <Text style={AppTheme.black1114Med}>{name}</Text>
              <View style={[styles.chips, { gap: w(8), marginVertical: w(12) }]}>
                {values?.map(value => (
                  <Chip
                    key={value.id}
                    text={value.value ?? ''}
                    isSelected={value.id === defaultProperties?.[index]?.value?.id}
                    onPress={() => model.changeModel(value, index)}
                  />
                ))}
              </View>
            </View>
          ))}
          <QuantityRow model={model} />
        </ScrollView>
      </GestureDetector>
      <ConfirmButton model={model} onDone={onDone} />
    </View>
  );
}

function ProductHeader({ model, onClose }: { model: ProductSelectViewModel; onClose: () => void }) {
  const { selectedSku: sku, product } = model;
  const { defaultImageUrl, spuName } = product.defaultSpu ?? {};
  return (
    <View style={[styles.row, { paddingTop: w(20), paddingHorizontal: w(16) }]}>
      <View style={[styles.picture, { borderRadius: w(8) }]}>
        {NetworkImageUtil.loadNetworkImage((sku && sku.imageUrl) || defaultImageUrl, {
          width: w(96),
          height: w(96),
          fit: 'cover',
        })}
      </View>
      <View style={[styles.texts, { height: w(96), marginHorizontal: w(12) }]}>
        <Text numberOfLines={2} style={AppTheme.black1116Med}>
          {spuName}
        </Text>
        {sku && <PriceLine total={model.price} unitName={sku.unitName} deposit={sku.deposit ?? 0} />}
      </View>
      <Pressable accessibilityRole="button" accessibilityLabel="关闭" onPress={onClose}>
        {ImageUtil.loadAssetImage(R.assetsImagesHomeIcHomeSelectProductClose, {
          width: w(32),
          height: w(32),
        })}
      </Pressable>
    </View>
  );
}

interface PriceLineProps {
  total: number;
  unitName: string | null;
  deposit: number;
}

/** Amounts in fen. */
function PriceLine({ total, unitName, deposit }: PriceLineProps) {
  const [whole, decimals] = priceParts(total);
  return (
    <Text style={[styles.price, { fontSize: sp(13) }]}>
      ￥<Text style={{ fontSize: sp(18) }}>{whole}</Text>
      <Text style={{ fontSize: sp(14) }}>{`.${decimals}`}</Text>
      {!!unitName && `/${unitName}`}
      {deposit > 0 && ` (含押金:￥${yuan(deposit)})`}
    </Text>
  );
}

interface ChipProps {
  text: string;
  isSelected: boolean;
  onPress: () => void;
}

const Chip = ({ text, isSelected, onPress }: ChipProps) => (
  <Pressable
    accessibilityRole="radio"
    accessibilityState={{ checked: isSelected }}
    onPress={onPress}
    style={[
      styles.chip,
      { height: w(32), paddingHorizontal: w(16), borderRadius: w(4) },
      isSelected && styles.selectedChip,
    ]}
  >
    <Text style={isSelected ? AppTheme.theme13 : AppTheme.grey3313}>{text}</Text>
  </Pressable>
);

function QuantityRow({ model }: { model: ProductSelectViewModel }) {
  const { canAdd, canRemove } = model;
  const press = (change: () => void) => () => {
    change();
    // Leaving the field then applies the rule to the new number.
    keyboard.dismiss();
  };
  return (
    <View style={{ paddingTop: w(22), paddingBottom: w(30) }}>
      <View style={styles.row}>
        <Text style={[styles.fill, AppTheme.black1114Med]}>数量</Text>
        <View {...keepFocus}>
          <StepButton
            label="减少"
            enabled={canRemove}
            image={
              canRemove ? R.assetsImagesHomeIcHomeEditGoodMinus : R.assetsImagesHomeIcHomeEditGoodNoMinus
            }
            onPress={press(() => model.remove())}
          />
        </View>
        <FormattedTextInput
          accessibilityLabel="数量"
          value={model.quantityText}
          onChangeText={text => model.setQuantity(text)}
          formatters={QUANTITY}
          keyboardType="decimal-pad"
          cursorColor={AppColors.theme}
          onFocus={() => model.switchKeyboard(true)}
          onBlur={() => model.switchKeyboard(false)}
          style={[AppTheme.black1114, styles.field, { width: w(46), height: w(24), marginHorizontal: w(2) }]}
        />
        <View {...keepFocus}>
          <StepButton
            label="增加"
            enabled={canAdd}
            image={canAdd ? R.assetsImagesHomeIcHomeEditGoodAdd : R.assetsImagesHomeIcHomeEditGoodNoAdd}
            onPress={press(() => model.add())}
          />
        </View>
      </View>
      {model.selectedSku && (
        <Text style={[AppTheme.grey9912, styles.hint, { marginTop: w(8) }]}>{model.rule.hint}</Text>
      )}
    </View>
  );
}

interface StepButtonProps {
  label: string;
  enabled: boolean;
  image: string;
  onPress: () => void;
}

const StepButton = ({ label, enabled, image, onPress }: StepButtonProps) => (
  <Pressable
    accessibilityRole="button"
    accessibilityLabel={label}
    disabled={!enabled}
    hitSlop={w(8)}
    onPress={onPress}
  >
    {ImageUtil.loadAssetImage(image, { width: w(24), height: w(24) })}
  </Pressable>
);

function ConfirmButton({ model, onDone }: PanelProps) {
  const { bottom } = useSafeAreaInsets();
  const { selectedSku: sku, quantity, price } = model;
  const [whole, decimals] = priceParts(price * quantity);
  const confirm = () => {
    // What has been typed may be corrected: the user sees that before she buys.
    if (model.isEditing) keyboard.dismiss();
    else if (sku) onDone({ sku, quantity });
  };
  return (
    <View {...keepFocus} style={[styles.confirm, { marginBottom: w(8) + bottom }]}>
      <GradientBgButton
        width={w(343)}
        height={w(44)}
        enabled={sku !== null}
        onTap={confirm}
        title="该商品暂时无法购买"
        child={
          sku && (
            <Text style={AppTheme.white16Med}>
              ￥<Text style={{ fontSize: sp(19) }}>{whole}</Text>
              <Text style={{ fontSize: sp(15) }}>{`.${decimals}`}</Text>
              {' 立即购买'}
            </Text>
          )
        }
      />
    </View>
  );
}

const styles = StyleSheet.create({
  panel: {
    overflow: 'hidden',
    backgroundColor: '#FFFFFF',
    borderTopLeftRadius: 16,
    borderTopRightRadius: 16,
  },
  row: { flexDirection: 'row' },
  fill: { flex: 1 },
  picture: { overflow: 'hidden' },
  texts: { flex: 1, justifyContent: 'space-between' },
  price: { color: AppColors.redFF19, fontWeight: '500' },
  chips: { flexDirection: 'row', flexWrap: 'wrap' },
  chip: { justifyContent: 'center', backgroundColor: '#F5F5F5', borderWidth: 0.5, borderColor: '#F5F5F5' },
  selectedChip: { backgroundColor: '#E8FAFA', borderColor: AppColors.theme },
  field: {
    padding: 0,
    textAlign: 'center',
    backgroundColor: '#F2F2F2',
    outlineWidth: 0,
    outlineStyle: 'solid',
  },
  hint: { textAlign: 'right' },
  confirm: { alignItems: 'center' },
});
