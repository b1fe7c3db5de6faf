/*
 * Shows form controls working together: an address form whose bottom edge follows the focus of its
 * text field, and a list of rows that can be swiped to delete them. Both samples keep their data
 * in local state, so leaving the page resets them. The form passes values down and takes changes
 * back through callbacks, while the rows share one SwipeController.
 */
import { useState } from 'react';
import { Pressable, Text, View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { GradientBgButton } from '@/vesk_base/widgets/buttons/gradient_bg_button';
import { ToggleSwitch } from '@/vesk_base/widgets/buttons/toggle_switch';
import { askToDiscard } from '@/vesk_base/widgets/dialogs/ask_to_confirm';
import { SwipeActions, SwipeController } from '@/vesk_base/widgets/swipe_actions';

import { R } from '../../res/r';
import { AppTheme } from '../../res/theme/app_theme';
import { BottomBar } from '../../widgets/bottom_bar';
import { showRegionSheet } from '../../widgets/city_picker/region_sheet';
import { ClearableTextInput } from '../../widgets/clearable_text_input';
import { IconButton } from '../../widgets/icon';
import { KeyboardBar } from '../../widgets/keyboard_bar';
import type { GallerySection } from './gallery_section';

/**
 * Unscaled. Both the width given to SwipeActions and the button's own style pass it through w(),
 * so the two stay equal on every screen.
 */
const ACTION_WIDTH = 72;

function Form() {
  const [name, setName] = useState('林女士');
  // Reported by the text field and decides which bar is drawn: KeyboardBar while the field has the
  // focus, otherwise the BottomBar with the discard button. The two are never mounted together.
  const [hasFocus, setHasFocus] = useState(false);
  // The switch holds no value of its own here: it gets this one, and its onChange flips what the
  // last render showed without reading an argument.
  const [isDefault, setIsDefault] = useState(true);
  const discard = async () => {
    // A falsy answer leaves the form as it is. A confirmed one clears the name alone; the switch
    // keeps its position.
    if (await askToDiscard('确定返回吗？', { mustAnswer: false })) setName('');
  };
  // The chosen region is not kept. The sheet opens with `current: null` each time, and choosing
  // shows a toast as proof that onResult ran.
  const chooseRegion = () => showRegionSheet({ current: null, onResult: () => ToastUtil.show('已选择') });
  return (
    <View style={styles.ground}>
      <View style={styles.row}>
        <Text style={AppTheme.black1114}>收货人</Text>
        <ClearableTextInput
          accessibilityLabel="收货人"
          value={name}
          onChangeText={setName}
          onFocusChange={setHasFocus}
        />
      </View>
      <View style={styles.row}>
        <Text style={AppTheme.black1114}>所在地区</Text>
        <IconButton
          label="选择地区"
          name={R.assetsImagesMineMineIconArrowRight}
          size={16}
          onPress={chooseRegion}
        />
      </View>
      <View style={styles.row}>
        <Text style={AppTheme.black1114}>设为默认地址</Text>
        <ToggleSwitch label="设为默认地址" value={isDefault} onChange={() => setIsDefault(!isDefault)} />
      </View>
      {hasFocus ? (
        <KeyboardBar />
      ) : (
        <BottomBar>
          <GradientBgButton height={w(44)} title="放弃编辑" onTap={() => void discard()} />
        </BottomBar>
      )}
    </View>
  );
}

function SwipedRows() {
  // The initialiser function runs on the first render only, so the rows keep sharing one
  // controller. Calling `new SwipeController()` directly as the argument would construct another
  // on every render, and a controller kept per row could not know about the others.
  const [controller] = useState(() => new SwipeController());
  // A name is the React key, the id given to the controller and what deletion filters by, so names
  // must be unique: with two equal names, deleting one would remove both. Deleting 公司 leaves 家 and
  // 父母家.
  const [rows, setRows] = useState(['家', '公司', '父母家']);
  return (
    <View style={styles.ground}>
      {rows.map(name => (
        <SwipeActions
          key={name}
          id={name}
          controller={controller}
          width={w(ACTION_WIDTH)}
          actions={
            <Pressable
              accessibilityRole="button"
              style={styles.action}
              onPress={() => setRows(rows.filter(it => it !== name))}
            >
              <Text style={AppTheme.white16}>删除</Text>
            </Pressable>
          }
        >
          <View style={styles.row}>
            <Text style={AppTheme.black1114}>{name}</Text>
          </View>
        </SwipeActions>
      ))}
    </View>
  );
}

export const formsSection: GallerySection = {
  title: 'Forms',
  samples: [
    { title: 'Text field, choice, switch and bottom bar', build: () => <Form /> },
    { title: 'Rows with swipe actions', build: () => <SwipedRows /> },
  ],
};

/**
 * The lines between rows are the grey ground showing through: `gap: 1` separates the white rows,
 * and `paddingVertical: 1` adds a line above the first and below the last. These two are not
 * scaled, unlike the sizes of the rows.
 */
const styles = scaledStyles(() => ({
  ground: { gap: 1, paddingVertical: 1, backgroundColor: AppColors.greyEE },
  row: {
    height: w(52),
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: w(16),
    paddingHorizontal: w(16),
    backgroundColor: AppColors.white,
  },
  action: {
    width: w(ACTION_WIDTH),
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: AppColors.red3347,
  },
}));
