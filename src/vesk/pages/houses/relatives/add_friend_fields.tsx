import { useState } from 'react';
import { Pressable, Text, View } from 'react-native';

import { keepFocus } from '@/platform/input/keep_focus';
import { keyboard } from '@/platform/input/keyboard';
import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { PHONE_NUMBER } from '@/vesk_base/utils/text_formatters';
import { FormattedTextInput } from '@/vesk_base/widgets/input/formatted_text_input';

import { R } from '../../../res/r';
import { AppDecoration } from '../../../res/theme/app_decoration';
import { AppTheme } from '../../../res/theme/app_theme';
import { Icon, IconButton } from '../../../widgets/icon';
import type { DigitalAddFriendVM } from './digital_add_friend_vm';

interface Props {
  model: DigitalAddFriendVM;
}

export function PhoneBox({ model }: Props) {
  const [hasFocus, setFocus] = useState(false);
  return (
    <View style={styles.box}>
      <FormattedTextInput
        accessibilityLabel="亲友手机号"
        value={model.phone}
        placeholder="输入亲友手机号"
        placeholderTextColor={AppColors.greyBB}
        keyboardType="number-pad"
        formatters={PHONE_NUMBER}
        style={styles.input}
        onChangeText={text => void model.setPhone(text)}
        // A tap into the field repeats a check that has failed or found no account.
        onSelectionChange={() => void model.checkPhone()}
        onFocus={() => setFocus(true)}
        onBlur={() => setFocus(false)}
      />
      {hasFocus && model.phone !== '' && (
        <View {...keepFocus}>
          <IconButton
            name={R.assetsImagesDigitalHomeIcInputDelete}
            size={16}
            label="清除"
            style={styles.clear}
            onPress={() => void model.setPhone('')}
          />
        </View>
      )}
    </View>
  );
}

export function RelationSelector({ model }: Props) {
  const { relation, isRelationListOpen: isOpen } = model;
  const toggle = () => {
    keyboard.dismiss();
    void model.toggleRelationList();
  };
  return (
    <Pressable
      accessibilityRole="button"
      aria-expanded={isOpen}
      style={[styles.box, styles.selector]}
      onPress={toggle}
    >
      <Text numberOfLines={1} style={relation ? AppTheme.black1114 : AppTheme.greyHintBB14}>
        {relation?.name ?? '请选择亲友关系'}
      </Text>
      <Icon
        name={
          isOpen
            ? R.assetsImagesDigitalHomeIcDigitalAddFriendShouqi
            : R.assetsImagesDigitalHomeIcDigitalAddFriendZhankai
        }
        size={16}
      />
    </Pressable>
  );
}

export const RelationList = ({ model }: Props) => (
  <View role="radiogroup" style={styles.list}>
    {model.relationTypes.map((type, index) => (
      <Pressable
        key={index}
        accessibilityRole="radio"
        aria-checked={type === model.relation}
        style={styles.cell}
        onPress={() => model.chooseRelation(type)}
      >
        {({ pressed }) => {
          const isLit = pressed || type === model.relation;
          return (
            <View style={[styles.relation, isLit ? AppDecoration.th1Aeme16 : AppDecoration.whiteF7F716]}>
              <Text numberOfLines={1} style={isLit ? AppTheme.theme13 : AppTheme.grey6613}>
                {type.name}
              </Text>
            </View>
          );
        }}
      </Pressable>
    ))}
  </View>
);

const styles = scaledStyles(() => ({
  box: {
    ...AppDecoration.whiteBorderEE0Point56,
    height: w(48),
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: w(12),
    backgroundColor: '#FAFAFA',
  },
  input: {
    ...AppTheme.black1114,
    flex: 1,
    minWidth: 0,
    height: '100%',
    padding: 0,
    outlineWidth: 0,
    outlineStyle: 'solid',
  },
  clear: { padding: w(12), marginRight: w(-12) },
  selector: { marginTop: w(16), justifyContent: 'space-between' },
  list: {
    ...AppDecoration.whiteBorderEE0Point56,
    flexGrow: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignContent: 'center',
    marginTop: w(4),
    padding: w(8),
    boxShadow: '0 4px 12px #0000001A',
  },
  cell: { width: '25%', paddingVertical: w(6), paddingHorizontal: w(4) },
  relation: { height: w(32), alignItems: 'center', justifyContent: 'center' },
}));
