import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppColors } from '../res/app_colors';
import { ToastUtil } from '../utils/toast_util';
import { BaseState } from './base_state';
import { useKeyboardHeight } from './input/use_keyboard_height';

const EXIT_WINDOW = 2000;

/** A page with an app bar, a body and a bottom bar. Subclasses override the methods that build them. */
export abstract class BaseScaffoldState<P = object> extends BaseState<P> {
  private lastBackPress: number | null = null;

  abstract buildBody(): ReactNode;

  buildAppBar(): ReactNode {
    return null;
  }

  buildNavigationBar(): ReactNode {
    return null;
  }

  /** A view behind the whole page, for example a picture. Replaces `bgColor`. */
  buildBg(): ReactNode {
    return null;
  }

  get bgColor() {
    return AppColors.white;
  }

  get resizeToAvoidBottomInset() {
    return true;
  }

  /** If true, the back button does nothing. */
  get isNoPop() {
    return false;
  }

  get exitAppTips() {
    return '';
  }

  /** Called before the second press of the back button leaves the app. */
  async onExitApp(): Promise<void> {}

  /** For pages where the back button leaves the app. Only the second press within two seconds does. */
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
