/*
 * Collects the requirements in two modes, switched by the model's isTypingNeed: a row of buttons,
 * or a text field with a send button. The draft is held twice, in local state for drawing and in
 * the model so that it outlives the field. Sending passes the text to the model, which also
 * decides when the typing mode ends.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { useTextSize } from '@/vesk_base/utils/measure_text';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { FormattedTextInput } from '@/vesk_base/widgets/input/formatted_text_input';

import { Appear } from '../appear';
import { FilledButton, HollowButton } from '../buttons';
import { isText } from '../smart_im_entity';
import { NO_MORE, type SmartImVM } from '../smart_im_vm';
import { addPhoto } from './add_photo';

/** Texts of this length or more are refused. */
const TOO_LONG = 500;

/** Asks for the user's requirements: any number of photos and one text. */
export function SmartUserNeedWidget({ model }: { model: SmartImVM }) {
  if (model.isTypingNeed) return <InputRow model={model} />;
  // One text is enough, so its button disappears once an answer is a text. Photos can still be
  // added.
  const hasText = model.lastStep.answers.some(isText);
  return (
    <Appear>
      <View style={styles.buttons}>
        <FilledButton title="上传图片" style={styles.button} onTap={() => void addPhoto(model)} />
        {!hasText && (
          <FilledButton title="提交文字" style={styles.button} onTap={() => model.setTypingNeed(true)} />
        )}
        <HollowButton title={NO_MORE} style={styles.button} onTap={() => model.addWorkNeed()} />
      </View>
    </Appear>
  );
}

function InputRow({ model }: { model: SmartImVM }) {
  // Starts from the draft in the model, so a field that is mounted again shows what was typed
  // before.
  const [text, setText] = useState(model.needText);
  // Without the zero-width space, an empty last line would not count.
  const lines = useTextSize(`${text}\u200B`, styles.text, w(219))?.lines ?? 1;

  // A text that is too long is kept in full and only reported. The user can shorten it, and send
  // refuses it until then.
  const onChangeText = (typed: string) => {
    model.keepNeedText(typed);
    setText(typed);
    checkLength(typed);
  };
  // isTypingNeed is read at the moment of the tap: a second tap that comes after the model has
  // left the typing mode, but before the redraw, sends nothing.
  const send = () => {
    if (model.isTypingNeed && text && checkLength(text)) model.showWorkNeedText(text);
  };

  return (
    <View style={styles.inputRow}>
      <View style={styles.box}>
        <FormattedTextInput
          autoFocus
          multiline
          value={text}
          onChangeText={onChangeText}
          accessibilityLabel="施工需求"
          placeholder="请输入施工需求"
          placeholderTextColor={AppColors.grey99}
          style={[styles.text, styles.field, { height: lines * styles.text.lineHeight }]}
        />
      </View>
      <FilledButton title="发送" looksDisabled={!text} style={styles.send} onTap={send} />
    </View>
  );
}

/**
 * Length counts UTF-16 units, so many emoji count as two. 499 passes, 500 is refused.
 */
function checkLength(text: string) {
  if (text.length >= TOO_LONG) ToastUtil.show('需求描述请保持在500字以内，谢谢。');
  return text.length < TOO_LONG;
}

/**
 * The width of 219 used for measuring in InputRow is the box's 271 less its padding of 26 on both
 * sides; change them together. At equal scales, four lines of 22 need 88 and fit into the field's
 * maxHeight of 90, while a fifth has to scroll.
 */
const styles = scaledStyles(() => ({
  buttons: { flexDirection: 'row', justifyContent: 'center', gap: w(8) },
  button: { width: w(109) },
  inputRow: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    gap: w(8),
    paddingLeft: w(8),
    paddingVertical: w(3),
  },
  box: {
    width: w(271),
    minHeight: w(38),
    justifyContent: 'center',
    paddingHorizontal: w(26),
    paddingVertical: w(8),
    borderRadius: w(6),
    backgroundColor: '#F5F5F5',
  },
  text: { color: AppColors.black, fontSize: sp(16), lineHeight: sp(22) },
  field: { maxHeight: w(90), padding: 0, textAlignVertical: 'top', outlineStyle: 'solid', outlineWidth: 0 },
  send: { width: w(82), height: w(38) },
}));
