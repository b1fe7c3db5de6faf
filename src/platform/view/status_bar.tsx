import { Component, forwardRef, type ReactNode, useLayoutEffect, useSyncExternalStore } from 'react';
import {
  AppState,
  Platform,
  StatusBar as SystemStatusBar,
  type StatusBarProps,
  type View,
} from 'react-native';
import { InnerScreen, ScreenContext, type ScreenProps } from 'react-native-screens';

import { Emitter } from '../emitter';

type Wish = Pick<StatusBarProps, 'barStyle' | 'hidden'>;

const wishes = new Set<Wishing>();
const changes = new Emitter();
const listen = (listener: () => void) => changes.listen(listener);

/** The view that has come last decides, as with React Native's own. */
const lastWish = <Name extends keyof Wish>(name: Name) =>
  [...wishes].findLast(it => it.props[name] !== undefined)?.props[name];

let look: Wish = {};

/**
 * Screens tell the system of a change through the window in front (RNSScreenWindowTraits.mm). In the background there is none, and
 * the system would never hear of a page that closes there, for instance with its call: the change waits for the app's return.
 */
function passOn() {
  if (AppState.currentState === 'background') return;
  look = { barStyle: lastWish('barStyle'), hidden: lastWish('hidden') };
  changes.emit();
}

class Wishing extends Component<Wish> {
  override componentDidMount() {
    wishes.add(this);
    passOn();
  }

  override componentDidUpdate() {
    passOn();
  }

  override componentWillUnmount() {
    wishes.delete(this);
    passOn();
  }

  override render() {
    return null;
  }
}

const isIphone = Platform.OS === 'ios';

/**
 * How the system's clock and signs look while this view is there. From iOS 27 on a system no longer listens to React Native's own
 * view; it asks the screen that shows.
 */
export const StatusBar = isIphone ? Wishing : SystemStatusBar;

const Screen = forwardRef<View, ScreenProps>((props, ref) => {
  const style = useSyncExternalStore(listen, () => look.barStyle);
  const isHidden = useSyncExternalStore(listen, () => look.hidden);
  return (
    <InnerScreen
      {...props}
      ref={ref}
      statusBarStyle={style === 'light-content' ? 'light' : 'dark'}
      statusBarHidden={isHidden ?? false}
    />
  );
});

/** Stands around the navigator, whose screens pass the wishes on. */
export function StatusBarArea({ children }: { children: ReactNode }) {
  useLayoutEffect(() => {
    if (!isIphone) return;
    const subscription = AppState.addEventListener('change', passOn);
    return () => subscription.remove();
  }, []);
  return isIphone ? <ScreenContext value={Screen}>{children}</ScreenContext> : children;
}
