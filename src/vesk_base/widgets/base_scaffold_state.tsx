import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppColors } from '../res/app_colors';
import { ToastUtil } from '../utils/toast_util';
import { BaseState } from './base_state';
import { useKeyboardHeight } from './input/use_keyboard_height';

const EXIT_WINDOW = 2000;

/** A page with an app bar, a body and a bottom bar, put together from hooks. */
export abstract class BaseScaffoldState<P = object> extends BaseState<P> {
  private lastBackPress: number | null = null;

  abstract buildBody(): ReactNode;

  buildAppBar(): ReactNode {
    return null;
  }

  buildNavigationBar(): ReactNode {
    return null;
  }

  /** A picture or the like behind the whole page; with it `bgColor` does not count. */
  buildBg(): ReactNode {
    return null;
  }

  get bgColor() {
    return AppColors.white;
  }

  get resizeToAvoidBottomInset() {
    return true;
  }

  /** True swallows the user's step back. */
  get isNoPop() {
    return false;
  }

  get exitAppTips() {
    return '';
  }

  /** The last work before the second step back leaves the app. */
  async onExitApp(): Promise<void> {}

  /** For pages that leave the app: only the second step back within two seconds does. */
  async onWillPop(): Promise<boolean> {
    if (this.isNoPop) return false;
    if (this.lastBackPress !== null && Date.now() - this.lastBackPress < EXIT_WINDOW) {
      await this.onExitApp();
      return true;
    }
    this.lastBackPress = Date.now();
    ToastUtil.show(this.exitAppTips);
    return false;
  }

  override render() {
    const appBar = this.buildAppBar();
    const body = this.buildBody();
    const navigationBar = this.buildNavigationBar();
    const background = this.buildBg();
    return (
      <View style={[styles.fill, { backgroundColor: background ? 'transparent' : this.bgColor }]}>
        {background && <View style={StyleSheet.absoluteFill}>{background}</View>}
        {appBar}
        <View style={styles.body}>{body}</View>
        {this.resizeToAvoidBottomInset ? <AboveKeyboard>{navigationBar}</AboveKeyboard> : navigationBar}
      </View>
    );
  }
}

/** Keeps the body above the open keyboard; the bottom bar stays behind it. */
const AboveKeyboard = ({ children }: { children: ReactNode }) => (
  <View style={[styles.bottom, { minHeight: useKeyboardHeight() }]}>{children}</View>
);

const styles = StyleSheet.create({
  fill: { flex: 1 },
  body: { flex: 1 },
  bottom: { justifyContent: 'flex-end' },
});
