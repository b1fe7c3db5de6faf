import { Text } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { BackGuard } from '@/vesk_base/widgets/back_guard';
import { BaseDialog } from '@/vesk_base/widgets/dialogs/base_dialog';
import { showDialog } from '@/vesk_base/widgets/dialogs/popups';

import { AppTheme } from '../res/theme/app_theme';

interface Question {
  title: string;
  text?: string;
  /** Not even the user's step back closes the dialog. */
  insists?: boolean;
}

export async function askToConfirm({ title, text, insists = false }: Question): Promise<boolean> {
  const answer = await showDialog<true>(
    close => (
      <BackGuard onWillPop={() => !insists}>
        <BaseDialog
          title={title}
          child={text ? <Text style={styles.text}>{text}</Text> : undefined}
          onPressed={() => close(true)}
        />
      </BackGuard>
    ),
    { barrierDismissible: false },
  );
  return answer ?? false;
}

/** Before a form with changes is left. */
export const askToDiscard = (title: string, { insists = true } = {}) =>
  askToConfirm({ title, text: '返回后编辑记录将不会被保存', insists });

const styles = scaledStyles(() => ({
  text: { ...AppTheme.grey6613, paddingHorizontal: w(12), textAlign: 'center' },
}));
