import { type StyleProp, Text, type TextStyle } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';

import { AppColors } from '../../res/app_colors';
import { BackGuard } from '../back_guard';
import { BaseDialog } from './base_dialog';
import { showDialog } from './popups';

interface Question {
  title?: string;
  /** Shown below the title, or alone. */
  text?: string;
  textStyle?: StyleProp<TextStyle>;
  /** The texts of the two buttons, by default 确定 and 取消. */
  determine?: string;
  cancel?: string;
  /** True if a tap outside of the dialog closes it, and counts as no. */
  barrierDismissible?: boolean;
  /** True disables the back button, so that the user has to answer. By default the back button counts as no. */
  mustAnswer?: boolean;
  /** True if the question does not depend on its page: it stays open when pages close, and below an incoming call. */
  outlastsPages?: boolean;
}

/** Asks a question, and returns whether the user has confirmed it. */
export async function askToConfirm({
  title,
  text,
  textStyle,
  barrierDismissible = false,
  mustAnswer = false,
  outlastsPages,
  ...buttons
}: Question): Promise<boolean> {
  const answer = await showDialog<true>(
    close => (
      <BackGuard onWillPop={() => !mustAnswer}>
        <BaseDialog
          {...buttons}
          title={title}
          hiddenTitle={!title}
          child={text && <Text style={[styles.text, textStyle]}>{text}</Text>}
          onPressed={() => close(true)}
        />
      </BackGuard>
    ),
    { barrierDismissible, outlastsPages },
  );
  return answer ?? false;
}

/** Asks before the user leaves a form with unsaved changes. */
export const askToDiscard = (title: string, { mustAnswer = true } = {}) =>
  askToConfirm({ title, text: '返回后编辑记录将不会被保存', mustAnswer });

const styles = scaledStyles(() => ({
  text: { paddingHorizontal: w(12), color: AppColors.grey66, fontSize: sp(13), textAlign: 'center' },
}));
