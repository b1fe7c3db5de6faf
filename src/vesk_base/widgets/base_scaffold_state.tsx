import { type ReactNode, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { keyboard } from '@/platform/keyboard';

import { ToastUtil } from '../utils/toast_util';
import { BaseState } from './base_state';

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
    return '#FFFFFF';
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
        {navigationBar}
        {this.resizeToAvoidBottomInset && <KeyboardRoom />}
      </View>
    );
  }
}

/** Keeps the page's content above the open keyboard. */
function KeyboardRoom() {
  return <View style={{ height: useKeyboardHeight() }} />;
}

export function useKeyboardHeight() {
  const [height, setHeight] = useState(keyboard.height);
  useEffect(() => keyboard.listen(setHeight), []);
  return height;
}

const styles = StyleSheet.create({ fill: { flex: 1 }, body: { flex: 1 } });
