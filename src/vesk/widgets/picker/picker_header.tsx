import { Pressable, StyleSheet, Text, View } from 'react-native';

import { AppTheme } from '../../res/theme/app_theme';

interface Props {
  confirm: string;
  onCancel: () => void;
  onConfirm: () => void;
}

export const PickerHeader = ({ confirm, onCancel, onConfirm }: Props) => (
  <View style={styles.header}>
    <Pressable accessibilityRole="button" style={styles.button} onPress={onCancel}>
      <Text style={AppTheme.grey9816}>取消</Text>
    </Pressable>
    <Pressable accessibilityRole="button" style={styles.button} onPress={onConfirm}>
      <Text style={AppTheme.theme15Med}>{confirm}</Text>
    </Pressable>
  </View>
);

const styles = StyleSheet.create({
  header: { height: 50, flexDirection: 'row', justifyContent: 'space-between', backgroundColor: '#F9FAFB' },
  button: { justifyContent: 'center', paddingHorizontal: 16 },
});
