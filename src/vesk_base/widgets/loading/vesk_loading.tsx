import { StyleSheet, View } from 'react-native';

import { overlay } from '@/platform/view/overlay_host';

import { ProgressDialog } from '../dialogs/progress_dialog';

const LIFE = 30_000;

/** A loading layer above everything, for code that has no page at hand. At most one shows at a time. */
export class VeskLoading {
  private static remove: (() => void) | null = null;

  /** Answers what takes this very layer away. */
  static show({ hintText = '加载中' } = {}): () => void {
    VeskLoading.hide();
    const remove = overlay.insert(() => <Layer hintText={hintText} />, { onBack: () => {} });
    setTimeout(remove, LIFE);
    return (VeskLoading.remove = remove);
  }

  /** Shows the layer until the work has ended, however it ends. */
  static during<T>(work: Promise<T>): Promise<T> {
    return work.finally(VeskLoading.show());
  }

  static hide() {
    VeskLoading.remove?.();
    VeskLoading.remove = null;
  }
}

const Layer = ({ hintText }: { hintText: string }) => (
  <View style={styles.layer}>
    <ProgressDialog hintText={hintText} />
  </View>
);

const styles = StyleSheet.create({ layer: { flex: 1, alignItems: 'center', justifyContent: 'center' } });
