import { type StyleProp, Text, type TextStyle } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';

import { AppColors } from '../../res/app_colors';
import { BackGuard } from '../back_guard';
import { BaseDialog } from './base_dialog';
import { showDialog } from './popups';

interface Question {
  title?: string;
  /** Stands under the title, or alone. */
  text?: string;
  textStyle?: StyleProp<TextStyle>;
  /** What the two buttons say in place of 确定 and 取消. */
  determine?: string;
  cancel?: string;
  /** A tap beside the box says no. */
  barrierDismissible?: boolean;
  /** Not even the user's step back closes the dialog. */
  insists?: boolean;
  /** Its work goes on without the page that began it: the question waits beneath a call, and outlives pages that go. */
  outlastsPages?: boolean;
}

/** Whether the user says yes. */
export async function askToConfirm({
  title,
  text,
  textStyle,
  barrierDismissible = false,
  insists = false,
  outlastsPages,
  ...buttons
}: Question): Promise<boolean> {
  const answer = await showDialog<true>(
    close => (
      <BackGuard onWillPop={() => !insists}>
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

/** Before a form with changes is left. */
export const askToDiscard = (title: string, { insists = true } = {}) =>
  askToConfirm({ title, text: '返回后编辑记录将不会被保存', insists });

const styles = scaledStyles(() => ({
  text: { paddingHorizontal: w(12), color: AppColors.grey66, fontSize: sp(13), textAlign: 'center' },
}));
