import { Pressable, StyleSheet, Text, View } from 'react-native';

import { sp, w } from '@/platform/screen';
import { overlay } from '@/platform/view/overlay_host';

/** Fakes the other app's page for sharing. Resolves with whether the user has sent the content. */
export function askToSend(app: string, lines: readonly string[]): Promise<boolean> {
  return new Promise(resolve => {
    const finish = (isSent: boolean) => {
      remove();
      resolve(isSent);
    };
    const remove = overlay.insert(() => <ShareView app={app} lines={lines} onDone={finish} />, {
      onBack: () => finish(false),
    });
  });
}

interface Props {
  app: string;
  lines: readonly string[];
  onDone: (isSent: boolean) => void;
}

const ShareView = ({ app, lines, onDone }: Props) => (
  <View role="dialog" aria-modal aria-label={app} style={[styles.page, { padding: w(24), gap: w(12) }]}>
    <Text accessibilityRole="header" style={[styles.title, { fontSize: sp(20) }]}>
      {app}
    </Text>
    <View style={[styles.card, { padding: w(16), gap: w(8), borderRadius: w(8) }]}>
      {lines.map((line, index) => (
        <Text key={index} style={{ fontSize: sp(14), color: index ? '#666666' : '#111111' }}>
          {line}
        </Text>
      ))}
    </View>
    <View style={[styles.buttons, { gap: w(12) }]}>
      <Button text="取消" color="#999999" onPress={() => onDone(false)} />
      <Button text="发送" color="#21C091" onPress={() => onDone(true)} />
    </View>
  </View>
);

export const Button = ({ text, color, onPress }: { text: string; color: string; onPress: () => void }) => (
  <Pressable
    accessibilityRole="button"
    onPress={onPress}
    style={[styles.button, { backgroundColor: color, height: w(44), borderRadius: w(6) }]}
  >
    <Text style={{ fontSize: sp(16), color: '#FFFFFF' }}>{text}</Text>
  </Pressable>
);

const styles = StyleSheet.create({
  page: { flex: 1, justifyContent: 'center', backgroundColor: '#FFFFFF' },
  title: { fontWeight: '600', color: '#111111' },
  card: { backgroundColor: '#F7F7F7' },
  buttons: { flexDirection: 'row' },
  button: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
