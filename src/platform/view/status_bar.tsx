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

type BarStyle = Pick<StatusBarProps, 'barStyle' | 'hidden'>;

const setters = new Set<StyleSetter>();
const changes = new Emitter();
const listen = (listener: () => void) => changes.listen(listener);

/** The value of the view that was mounted last and sets this property, as with React Native's `StatusBar`. */
const lastStyle = <Name extends keyof BarStyle>(name: Name) =>
  [...setters].findLast(it => it.props[name] !== undefined)?.props[name];

let current: BarStyle = {};

/**
 * Updates the status bar. In the background it waits until the app returns: react-native-screens finds no window there
 * (RNSScreenWindowTraits.mm), so the change would be lost, for instance when a call ends and its page closes.
 */
function apply() {
  if (AppState.currentState === 'background') return;
  current = { barStyle: lastStyle('barStyle'), hidden: lastStyle('hidden') };
  changes.emit();
}

class StyleSetter extends Component<BarStyle> {
  override componentDidMount() {
    setters.add(this);
    apply();
  }

  override componentDidUpdate() {
    apply();
  }

  override componentWillUnmount() {
    setters.delete(this);
    apply();
  }

  override render() {
    return null;
  }
}

const isIphone = Platform.OS === 'ios';

/**
 * Sets the style of the system's status bar while this view is mounted. Since iOS 27 the system ignores React Native's
 * `StatusBar`, and asks the visible screen instead.
 */
export const StatusBar = isIphone ? StyleSetter : SystemStatusBar;

const Screen = forwardRef<View, ScreenProps>((props, ref) => {
  const style = useSyncExternalStore(listen, () => current.barStyle);
  const isHidden = useSyncExternalStore(listen, () => current.hidden);
  return (
    <InnerScreen
      {...props}
      ref={ref}
      statusBarStyle={style === 'light-content' ? 'light' : 'dark'}
      statusBarHidden={isHidden ?? false}
    />
  );
});

/** Wraps the navigator, whose screens pass the style on to iOS. */
export function StatusBarArea({ children }: { children: ReactNode }) {
  useLayoutEffect(() => {
    if (!isIphone) return;
    const subscription = AppState.addEventListener('change', apply);
    return () => subscription.remove();
  }, []);
  return isIphone ? <ScreenContext value={Screen}>{children}</ScreenContext> : children;
}
