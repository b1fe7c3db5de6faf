/*
 * Draws a dialog with one text field and keeps no state itself. The field is uncontrolled: `host`
 * only sets its first text, and a later change of that prop does not replace what the user has
 * typed. The back guard answers false, so leaving the dialog is up to the caller's `onConfirm`.
 */
import { Text, TextInput, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { BackGuard } from '@/vesk_base/widgets/back_guard';
import { BaseDialog } from '@/vesk_base/widgets/dialogs/base_dialog';

interface Props {
  /** The proxy's address that the field shows at first. */
  host: string;
  /**
   * Gets the whole text after each edit, and the caller has to store it.
   */
  onChange: (host: string) => void;
  /**
   * Passes no text: the caller uses what it last got from `onChange`, or its own `host` if nothing
   * was typed.
   */
  onConfirm: () => void;
}

/** For testers: asks for the IP address of a debugging proxy, through which all requests are sent. */
export const ProxyDialog = ({ host, onChange, onConfirm }: Props) => (
  <BackGuard onWillPop={() => false}>
    <BaseDialog
      title="抓包代理设置"
      onPressed={onConfirm}
      child={
        <View style={styles.content}>
          <TextInput
            autoCapitalize="none"
            autoCorrect={false}
            placeholder="请输入IP地址，不包含端口"
            placeholderTextColor={AppColors.greyBB}
            defaultValue={host}
            onChangeText={onChange}
            style={styles.input}
          />
          <Text style={styles.note}>端口默认：8888</Text>
        </View>
      }
    />
  </BackGuard>
);

const styles = scaledStyles(() => ({
  content: { width: w(220), gap: w(8) },
  input: {
    height: w(40),
    paddingHorizontal: w(10),
    borderRadius: w(6),
    backgroundColor: AppColors.greyF7,
    color: AppColors.black11,
    fontSize: sp(14),
    outlineWidth: 0,
    outlineStyle: 'solid',
  },
  note: { color: AppColors.grey99, fontSize: sp(12) },
}));
