/*
 * Shows a sheet in which the user picks a value for each property of a product, sets a quantity
 * and confirms. One view model, built from the product record, holds all the choices. The panel,
 * header, stepper and button read from it while rendering, and chip presses go back to it through
 * `changeModel`. The sheet ends through `onDone`: the close button calls it with nothing, the
 * confirm button with the selected variant and quantity. Editing the quantity changes the panel's
 * height and the meaning of the first press on the confirm button.
 */
import { useEffect, useRef, useState } from 'react';
import { Pressable, ScrollView, Text, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { keepFocus } from '@/platform/input/keep_focus';
import { keyboard } from '@/platform/input/keyboard';
import { scaledStyles, screen, w } from '@/platform/screen';
import { afterPaint } from '@/platform/view/frame';
import { AppColors } from '@/vesk_base/res/app_colors';
import { yuan } from '@/vesk_base/utils/money';
import { NetworkImageUtil } from '@/vesk_base/utils/network_image';
import { GradientBgButton } from '@/vesk_base/widgets/buttons/gradient_bg_button';
import { useKeyboardHeight } from '@/vesk_base/widgets/input/use_keyboard_height';
import { useUnfocusWithKeyboard } from '@/vesk_base/widgets/input/use_unfocus_with_keyboard';
import { listGesture } from '@/vesk_base/widgets/list_gesture';
import { PriceText } from '@/vesk_base/widgets/price_text';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';

import type { ProductSkuEntity } from '../../entity/checkout/product_sku_entity';
import { R } from '../../res/r';
import { AppTheme } from '../../res/theme/app_theme';
import { IconButton } from '../../widgets/icon';
import type { ProductChoice } from './checkout_arg';
import { ProductSelectViewModel } from './product_select_view_model';
import { QuantityStepper } from './quantity_stepper';

interface Props {
  /** Each choice of the user changes the `defaultProperties` of this record. */
  product: ProductSkuEntity;
  /** Called with the user's choice, or without one when the user closes the sheet. */
  onDone: (choice?: ProductChoice) => void;
}

/** The sheet to choose a variant of a product and its quantity. */
export function ProductSelectWidget({ product, onDone }: Props) {
  // The initialiser runs once per mount, so the user's choices survive a new render. A different
  // `product` passed later to the same mounted sheet has no effect.
  const [model] = useState(() => new ProductSelectViewModel(product));
  // The panel gets the same model object at each build. Wrapping it in `React.memo` would
  // therefore hide changes inside the model, since its props would compare as equal.
  return <ProviderWidget model={model} builder={() => <Panel model={model} onDone={onDone} />} />;
}

type PanelProps = { model: ProductSelectViewModel } & Pick<Props, 'onDone'>;

function Panel({ model, onDone }: PanelProps) {
  const { bottom } = useSafeAreaInsets();
  const keyboardHeight = useKeyboardHeight();
  const list = useRef<ScrollView>(null);
  // Otherwise scrolling the list would drag the sheet as well.
  const [scrolling] = useState(() => listGesture().disallowInterruption(true));
  const { isEditing, product } = model;
  const { defaultProperties, properties } = product;
  // Only the first `count` properties are listed, so that each row has a default value at the same
  // index to compare its chips with. If the default properties are missing, `count` is undefined:
  // `slice(0, undefined)` then keeps every property, no chip finds a default value at its index,
  // and the panel takes its tallest form.
  const count = defaultProperties?.length;

  useUnfocusWithKeyboard();
  // Keeps the quantity in view when editing it changes the panel's height.
  const wasEditing = useRef(false);
  // Compares the new state with the last one in a ref, which can change without another render.
  // What `afterPaint` returns becomes the cleanup of the effect, so it must stay the return value
  // here.
  useEffect(() => {
    // The ref starts as false, so a sheet that opens without a focused quantity field stays at the
    // top of its list instead of jumping to the end.
    if (isEditing === wasEditing.current) return;
    wasEditing.current = isEditing;
    // The list gets its new height from the same render that changed `isEditing`. Scrolling before
    // that is laid out would aim at the old end.
    return afterPaint(() => list.current?.scrollToEnd());
  }, [isEditing]);

  // The height without the keyboard. The caller adds `keyboardHeight` both to the height and to
  // the bottom padding, so the content keeps its room: a keyboard of 300 makes the panel 300
  // taller and pads those 300 at the bottom.
  const height = () => {
    // Tested first, so the number of properties has no influence while the user edits. The bottom
    // inset is left out here and counts only in the two fixed heights below.
    if (isEditing) return w(330);
    if (count === 1) return w(370) + bottom;
    // Three or more properties, none, or an unknown number all end in the share of the screen
    // height, where the list scrolls if it needs more room.
    return count === 2 ? w(450) + bottom : 0.84 * screen.height;
  };

  return (
    <View style={[styles.panel, { height: height() + keyboardHeight, paddingBottom: keyboardHeight }]}>
      <ProductHeader model={model} onDone={onDone} />
      <GestureDetector gesture={scrolling}>
        <ScrollView ref={list} keyboardShouldPersistTaps="handled" contentContainerStyle={styles.list}>
          {properties?.slice(0, count).map(({ name, values }, index) => (
            <View key={index} role="radiogroup" aria-label={name ?? ''}>
              <Text style={AppTheme.black1114Med}>{name}</Text>
              <View style={styles.chips}>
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
          <View style={styles.quantity}>
            <View style={styles.quantityRow}>
              <Text style={AppTheme.black1114Med}>数量</Text>
              <QuantityStepper model={model} />
            </View>
            {model.selectedSku && <Text style={styles.hint}>{model.rule.hint}</Text>}
          </View>
        </ScrollView>
      </GestureDetector>
      <ConfirmButton model={model} onDone={onDone} />
    </View>
  );
}

/**
 * The picture and the price follow the selected variant. Without one, the price line is absent and
 * the picture is the default one of the product. The `||` also skips an empty image address, which
 * `??` would keep. The deposit is mentioned only when it is above zero.
 */
function ProductHeader({ model, onDone }: PanelProps) {
  const { selectedSku: sku, product } = model;
  const { defaultImageUrl, spuName } = product.defaultSpu ?? {};
  return (
    <View style={styles.header}>
      <View style={styles.picture}>
        {NetworkImageUtil.loadNetworkImage(sku?.imageUrl || defaultImageUrl, {
          width: w(96),
          height: w(96),
          fit: 'cover',
        })}
      </View>
      <View style={styles.texts}>
        <Text numberOfLines={2} style={AppTheme.black1116Med}>
          {spuName}
        </Text>
        {sku && (
          <PriceText amount={yuan(model.price)} sizes={[13, 18, 14]} style={AppTheme.redFF1918Med}>
            {!!sku.unitName && `/${sku.unitName}`}
            {(sku.deposit ?? 0) > 0 && ` (含押金:￥${yuan(sku.deposit)})`}
          </PriceText>
        )}
      </View>
      <IconButton
        name={R.assetsImagesHomeIcHomeSelectProductClose}
        size={32}
        label="关闭"
        onPress={() => onDone()}
      />
    </View>
  );
}

interface ChipProps {
  text: string;
  isSelected: boolean;
  onPress: () => void;
}

/**
 * A value to choose, such as a colour. Leaves the focus in the quantity field: losing it would resize the panel under
 * the pointer, and the click would be lost.
 */
const Chip = ({ text, isSelected, onPress }: ChipProps) => (
  <View {...keepFocus} style={styles.chipPlace}>
    <Pressable
      accessibilityRole="radio"
      aria-checked={isSelected}
      onPress={onPress}
      style={[styles.chip, isSelected && styles.selectedChip]}
    >
      <Text style={isSelected ? AppTheme.theme13 : AppTheme.grey3313}>{text}</Text>
    </Pressable>
  </View>
);

/**
 * Without a selected variant, `sku` is null: the button is disabled and gets no child, which
 * leaves only the title saying that the product cannot be bought.
 */
function ConfirmButton({ model, onDone }: PanelProps) {
  const { bottom } = useSafeAreaInsets();
  const { selectedSku: sku, quantity, price } = model;
  // `keepFocus` on the wrapper leaves the focus in the quantity field during the press, so
  // `isEditing` is still true here and the first press ends the editing. The next press reads the
  // quantity of the latest render, which is the corrected one.
  const confirm = () => {
    // The first press only closes the keyboard. This may correct the quantity, which the user should see before buying.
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
            <PriceText amount={yuan(price * quantity)} sizes={[16, 19, 15]} style={AppTheme.white16Med}>
              {' 立即购买'}
            </PriceText>
          )
        }
      />
    </View>
  );
}

/**
 * The text column is as tall as the picture, `w(96)`, so the name lines up with its top and the
 * price with its bottom. A selected chip changes only its colours: the border has the same width
 * in both states, so choosing a value cannot rewrap the row.
 */
const styles = scaledStyles(() => ({
  panel: {
    overflow: 'hidden',
    borderTopLeftRadius: 16,
    borderTopRightRadius: 16,
    backgroundColor: AppColors.white,
  },
  header: { flexDirection: 'row', alignItems: 'flex-start', paddingTop: w(20), paddingHorizontal: w(16) },
  picture: { overflow: 'hidden', borderRadius: w(8) },
  texts: { flex: 1, height: w(96), justifyContent: 'space-between', marginHorizontal: w(12) },
  list: { paddingHorizontal: w(16), paddingTop: w(24) },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: w(8), marginVertical: w(12) },
  chipPlace: { maxWidth: '100%' },
  chip: {
    minHeight: w(32),
    paddingVertical: w(4),
    justifyContent: 'center',
    paddingHorizontal: w(16),
    borderRadius: w(4),
    borderWidth: 0.5,
    borderColor: '#F5F5F5',
    backgroundColor: '#F5F5F5',
  },
  selectedChip: { borderColor: AppColors.theme, backgroundColor: '#E8FAFA' },
  quantity: { gap: w(8), paddingTop: w(22), paddingBottom: w(30) },
  quantityRow: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  hint: { ...AppTheme.grey9912, textAlign: 'right' },
  confirm: { alignItems: 'center', paddingTop: w(8) },
}));
