import { StyleSheet, View } from 'react-native';

import { overlay } from '@/platform/view/overlay_host';
import { startTimeout } from '@/platform/with_timeout';

import { VeskApplication } from '../../vesk_application';
import { ProgressDialog } from '../dialogs/progress_dialog';

const LIFE = 30_000;

const stack = VeskApplication.routeObserver;

/**
 * A loading overlay for code without access to a page. It covers the top page, but no page that opens later, so that
 * the user can answer an incoming call. Only one is shown at a time.
 */
export class VeskLoading {
  private static remove: (() => void) | null = null;

  /**
   * Shows the overlay. The returned function removes it, but no later one. `onLate` is called if the overlay times out.
   */
  static show({ hintText = '加载中', onLate }: { hintText?: string; onLate?: () => void } = {}): () => void {
    VeskLoading.hide();
    // Covers the page below a call, not the call, which may have come in while the user was picking a video.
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
    const stopWaiting = startTimeout(LIFE, () => {
      remove();
      onLate?.();
    });
    return (VeskLoading.remove = remove);
  }

  /** Shows the overlay until the promise is settled. */
  static during<T>(work: Promise<T>): Promise<T> {
    return work.finally(VeskLoading.show());
  }

  static hide() {
    VeskLoading.remove?.();
    VeskLoading.remove = null;
  }
}

/** With `collapsable`, phones would remove this view, as it draws nothing, and touches would reach the page below. */
const Layer = ({ hintText }: { hintText: string }) => (
  <View collapsable={false} style={styles.layer}>
    <ProgressDialog hintText={hintText} />
  </View>
);

const styles = StyleSheet.create({ layer: { flex: 1, alignItems: 'center', justifyContent: 'center' } });
