import { StyleSheet, View } from 'react-native';

import { overlay } from '@/platform/view/overlay_host';
import { giveTime } from '@/platform/within';

import { VeskApplication } from '../../vesk_application';
import { ProgressDialog } from '../dialogs/progress_dialog';

const LIFE = 30_000;

const stack = VeskApplication.routeObserver;

/**
 * A loading layer for code that has no page at hand. It lies over the page on top, and over nothing that opens later:
 * a call that comes in can be answered. At most one shows at a time.
 */
export class VeskLoading {
  private static remove: (() => void) | null = null;

  /** Answers what takes this very layer away. `onLate` hears that it has gone before the work has ended. */
  static show({ hintText = '加载中', onLate }: { hintText?: string; onLate?: () => void } = {}): () => void {
    VeskLoading.hide();
    // A call may have come in while the user was choosing a film, and must be answered first.
    const page = stack.belowCalls.at(-1);
    let layer: (() => void) | null = null;
    const follow = () => {
      if (stack.top !== page) {
        layer?.();
        layer = null;
      } else {
        layer ??= overlay.insert(() => <Layer hintText={hintText} />, { onBack: () => {}, isLowest: true });
      }
    };
    follow();
    const stopFollowing = stack.addListener(follow);
    const remove = () => {
      stopWaiting();
      stopFollowing();
      layer?.();
      layer = null;
    };
    const stopWaiting = giveTime(LIFE, () => {
      remove();
      onLate?.();
    });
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

/** A phone leaves out a view that draws nothing, and touches would reach the page beneath. */
const Layer = ({ hintText }: { hintText: string }) => (
  <View collapsable={false} style={styles.layer}>
    <ProgressDialog hintText={hintText} />
  </View>
);

const styles = StyleSheet.create({ layer: { flex: 1, alignItems: 'center', justifyContent: 'center' } });
