import { Component, type ReactNode, useSyncExternalStore } from 'react';
import { Platform, StyleSheet, View } from 'react-native';

import { ChangeNotifier, type Unsubscribe } from '../emitter';
import { ErrorBoundary } from './error_boundary';

interface Entry {
  key: number;
  build: () => ReactNode;
  onBack?: () => void;
}

interface InsertOptions {
  /** Makes the view modal: when the user goes back, this is called, and no page closes. */
  onBack?: () => void;
  /**
   * True places the view below the overlay's other views, for instance below a banner with buttons. By default it is on
   * top.
   */
  isLowest?: boolean;
}

/** Views above all pages: toasts, banners, floating windows. */
class Overlay extends ChangeNotifier {
  entries: readonly Entry[] = [];
  private nextKey = 0;

  /** Shows a view until the returned function is called; calling it again does nothing. */
  insert(build: () => ReactNode, { onBack, isLowest = false }: InsertOptions = {}): () => void {
    const entry = { key: this.nextKey++, build, onBack };
    this.entries = isLowest ? [entry, ...this.entries] : [...this.entries, entry];
    this.notifyListeners();
    return () => {
      if (!this.entries.includes(entry)) return;
      this.entries = this.entries.filter(it => it !== entry);
      this.notifyListeners();
    };
  }

  /** Calls `onBack` of the top modal view. Returns false if there is none, so that a page can close instead. */
  handleBack(): boolean {
    const entry = this.modal;
    entry?.onBack?.();
    return entry !== undefined;
  }

  /** The top modal view. */
  get modal() {
    return this.entries.findLast(it => it.onBack);
  }
}

export const overlay = new Overlay();

/**
 * Wraps the pages, and hides them from a phone's screen reader while a modal view covers them. Screen readers would go
 * on reading them, since they ignore what lies on top.
 */
export function BelowOverlay({ children }: { children: ReactNode }) {
  const isCovered = useSyncExternalStore(
    listener => overlay.addListener(listener),
    () => !!overlay.modal,
  );
  return (
    <View collapsable={false} aria-hidden={isCovered && Platform.OS !== 'web'} style={styles.pages}>
      {children}
    </View>
  );
}

/** Calls `build` inside the error boundary, which then catches its errors. */
const Built = ({ build }: { build: () => ReactNode }) => build();

/** Rendered once at the root of the app, after the pages. Touches outside its views reach the pages. */
export class OverlayHost extends Component {
  private stop?: Unsubscribe;

  override componentDidMount() {
    this.stop = overlay.addListener(() => this.forceUpdate());
    this.forceUpdate();
  }

  override componentWillUnmount() {
    this.stop?.();
  }

  override render() {
    return overlay.entries.map(({ key, build, onBack }) => (
      <View
        key={key}
        testID="overlay"
        collapsable={false}
        onAccessibilityEscape={onBack}
        style={[StyleSheet.absoluteFill, styles.entry]}
      >
        <ErrorBoundary>
          <Built build={build} />
        </ErrorBoundary>
      </View>
    ));
  }
}

const styles = StyleSheet.create({ pages: { flex: 1 }, entry: { pointerEvents: 'box-none' } });
