import { createContext, type ReactNode } from 'react';
import { Animated, Easing, Platform, Pressable, StyleSheet, View } from 'react-native';

import { screen } from '@/platform/screen';
import { BackGuard } from '@/vesk_base/widgets/back_guard';
import { BaseState } from '@/vesk_base/widgets/base_state';

import type { AnimatedDrawerPackage } from '../entity/videos/animated_drawer_package';

const DURATION = 500;

interface Props {
  children: ReactNode;
  color?: string;
  onClose?: () => void;
}

/**
 * A page-sized drawer for `floatWidget`. Its content slides up from the bottom edge, and down again before the drawer
 * closes. Going back or a tap beside the content closes it.
 */
export class AnimateDrawerContainer extends BaseState<Props> {
  private readonly shown = new Animated.Value(0);
  private readonly offset = new Animated.Value(screen.height);
  private popping = false;
  private package: AnimatedDrawerPackage | null = null;
  private timer?: ReturnType<typeof setTimeout>;

  override get isPageObserver() {
    return false;
  }

  /** Sets the result that the drawer returns when it closes. */
  loadPackage(value: AnimatedDrawerPackage) {
    this.package = value;
  }

  /** For the views inside: slides the drawer out and closes it. */
  readonly pop = () => {
    if (this.popping) return;
    this.popping = true;
    this.props.onClose?.();
    this.slide(0);
    // A timer, because the animation's callback does not run in a hidden window.
    this.timer = setTimeout(() => this.close(this.package?.toJson()), DURATION);
  };

  override initState() {
    this.slide(1);
  }

  override dispose() {
    clearTimeout(this.timer);
    super.dispose();
  }

  private slide(toValue: number) {
    Animated.timing(this.shown, {
      toValue,
      duration: DURATION,
      easing: Easing.linear,
      useNativeDriver: Platform.OS !== 'web',
    }).start();
  }

  override render() {
    const hidden = this.shown.interpolate({ inputRange: [0, 1], outputRange: [1, 0] });
    const translateY = Animated.multiply(hidden, this.offset);
    return (
      <BackGuard
        onWillPop={() => {
          this.pop();
          return false;
        }}
      >
        <View style={[StyleSheet.absoluteFill, styles.page]}>
          {/* Behind the content, not around it: on iOS, a list cannot scroll if its parent has taken the touch. */}
          <Pressable
            accessible={false}
            tabIndex={-1}
            style={[StyleSheet.absoluteFill, { backgroundColor: this.props.color }]}
            onPress={this.pop}
          />
          <Animated.View
            style={{ transform: [{ translateY }] }}
            onLayout={event => this.offset.setValue(2 * event.nativeEvent.layout.height)}
          >
            <DrawerContext.Provider value={this}>{this.props.children}</DrawerContext.Provider>
          </Animated.View>
        </View>
      </BackGuard>
    );
  }
}

/** The drawer that contains a view, or null. */
export const DrawerContext = createContext<AnimateDrawerContainer | null>(null);

const styles = StyleSheet.create({ page: { justifyContent: 'flex-end', alignItems: 'center' } });
