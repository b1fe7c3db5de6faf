import { Component, forwardRef, type ReactNode, useSyncExternalStore } from 'react';
import { Platform, StatusBar as SystemStatusBar, type StatusBarProps, type View } from 'react-native';
import { InnerScreen, ScreenContext, type ScreenProps } from 'react-native-screens';

import { Emitter } from '../emitter';

type Wish = Pick<StatusBarProps, 'barStyle' | 'hidden'>;

const wishes = new Set<Wishing>();
const changes = new Emitter();
const listen = (listener: () => void) => changes.listen(listener);

/** The view that has come last decides, as with React Native's own. */
const lastWish = <Name extends keyof Wish>(name: Name) =>
  [...wishes].findLast(it => it.props[name] !== undefined)?.props[name];

class Wishing extends Component<Wish> {
  override componentDidMount() {
    wishes.add(this);
    changes.emit();
  }

  override componentDidUpdate() {
    changes.emit();
  }

  override componentWillUnmount() {
    wishes.delete(this);
    changes.emit();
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
  const style = useSyncExternalStore(listen, () => lastWish('barStyle'));
  const isHidden = useSyncExternalStore(listen, () => lastWish('hidden'));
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
export const StatusBarArea = ({ children }: { children: ReactNode }) =>
  isIphone ? <ScreenContext value={Screen}>{children}</ScreenContext> : children;
