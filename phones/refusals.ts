// What a phone refuses and a browser forgives.
import { Platform, StyleSheet } from 'react-native';
import { GestureDetector, GestureHandlerRootView } from 'react-native-gesture-handler';
import type { ReactTestInstance } from 'react-test-renderer';

import { faultsOfWorklet } from './worklets';

const LENGTH =
  /^((min|max)?(width|height)|top|left|right|bottom|(margin|padding)\w*|(row|column)?gap|fontSize|lineHeight|flexBasis)$/i;
/** Android takes them for texts unseen, and ends the app over a number: BaseViewManagerDelegate.kt. */
const TEXTS = ['accessibilityLabel', 'aria-label', 'accessibilityHint', 'testID', 'nativeID'];
const HOLDS_TEXT = /Text|TSpan/;

/** The names of the components around a view, the innermost first. */
export function placeOf(node: ReactTestInstance | null): string[] {
  const names = [];
  for (; node; node = node.parent) {
    const name = typeof node.type === 'function' && node.type.name;
    if (name && name !== 'Component') names.push(name);
  }
  return names;
}

/** An iPhone takes what a Chinese letter needs more than this, as a share of its size, away at the top. */
const LEAST_LINE = 1.15;

/** The checkout brings this field into view itself: its text may be longer than the field. */
const MOVES_BY_ITSELF = '备注';

/** The far ends that play cameras have small pictures. */
const PLAYED = /CameraView|StreamView/;

const pointerEventsOf = ({ props }: ReactTestInstance) =>
  props.pointerEvents ?? StyleSheet.flatten(props.style)?.pointerEvents;

const isOutOfReach = (node: ReactTestInstance | null): boolean =>
  !!node && (pointerEventsOf(node) === 'none' || isOutOfReach(node.parent));

/** What Android does with a view that a browser and an iPhone treat kindly. */
function trapsOfAndroid(node: ReactTestInstance, type: string) {
  const address = [node.props.source].flat()[0]?.uri ?? '';
  const isWhole = /^(Image|RCTImageView)$/.test(type) && /^http(?!.*x-oss-process)/.test(address);
  const { secureTextEntry, autoCapitalize, placeholder, accessibilityState, accessibilityLabel } = node.props;
  return [
    // React Native's own pictures are decoded whole, however small they are shown: ReactImageView.kt, shouldResize.
    isWhole && !PLAYED.test(placeOf(node).join()) && `${address} is held in memory as a whole`,
    // ReactTextInputManager.kt, reconcileAutoCapitalize: "sentences" by default, for what nobody can read too.
    secureTextEntry && autoCapitalize !== 'none' && `"${placeholder}" begins with a capital`,
    // BaseViewManager.java, updateViewContentDescription: nothing takes the word away again.
    !accessibilityLabel &&
      typeof accessibilityState?.busy === 'boolean' &&
      'a button that is called busy, and nothing else, once it has worked',
    // React Native takes the player's own view for the target, which JavaScript does not know (TouchTargetHelper.kt,
    // findClosestReactAncestor). It hears of the touch from VideoView.kt, onTouchEvent, counted from the film's corner.
    type === 'VideoView' && !isOutOfReach(node) && 'a film around which no button can be pressed',
  ].filter(it => typeof it === 'string');
}

/** What an iPhone does with a view that a browser and Android treat kindly. */
function trapsOfIphone({ props, children }: ReactTestInstance, type: string, isInList: boolean) {
  const { fontSize = 14, lineHeight = Infinity, transform } = StyleSheet.flatten(props.style) ?? {};
  const address = [props.source].flat()[0]?.uri ?? '';
  return [
    // ImageView.swift, createTransformPipeline: it counts in pixels of the picture.
    props.blurRadius > 0 && /^http(?!.*w_\d{1,3},)/.test(address) && `${address} is hardly blurred`,
    // RCTAttributedTextUtils.mm
    /Text$/.test(type) &&
      children.some(it => /\p{Script=Han}/u.test(String(it))) &&
      lineHeight < LEAST_LINE * fontSize &&
      `the heads of "${children}" are cut off`,
    // RCTImagePrimitivesConversions.h: it makes nothing smaller there.
    type === 'Image' && props.resizeMode === 'center' && 'a picture that shows its middle only',
    // RNCWebViewImpl.m, scrollViewWillBeginDragging: unless it is named, the rate is 0.
    type === 'RNCWebView' &&
      !props.decelerationRate &&
      'a web page that stands still as soon as the finger is lifted',
    // RCTScrollViewComponentView.mm, _shouldDisableScrollInteraction
    isList(type, props) &&
      props.keyboardShouldPersistTaps === 'always' &&
      'a list that cannot be scrolled while the keyboard is open',
    // VirtualizedList.js turns it over; the system scrolls to where it begins.
    isList(type, props) &&
      JSON.stringify(transform)?.includes('"scaleY":-1') &&
      props.scrollsToTop !== false &&
      'a list that a tap on the clock leads to its lower end',
    // RCTUITextView.mm: the innermost scroll view moves to the caret, and such a field is one itself.
    type === 'TextInput' &&
      isInList &&
      props.multiline &&
      props.scrollEnabled !== false &&
      props.accessibilityLabel !== MOVES_BY_ITSELF &&
      `the keyboard covers the field "${props.placeholder}"`,
  ].filter(it => typeof it === 'string');
}

/** What a view does to the buttons in it: nobody is meant to press them, or an iPhone does not let her. */
function veilOf(node: ReactTestInstance) {
  if (node.props['aria-hidden'] || pointerEventsOf(node) === 'none') return 'closed';
  // RCTViewComponentView.mm, betterHitTest
  return StyleSheet.flatten(node.props.style)?.opacity === 0 ? 'unseen' : undefined;
}

const isList = (type: string, props: { horizontal?: boolean }) =>
  type.startsWith('RCTScrollView') && !props.horizontal;

const takesPresses = ({ type, props }: ReactTestInstance): boolean =>
  typeof type === 'string' && !!props.onClick && props.onStartShouldSetResponder?.() === true;

const textOf = (node: ReactTestInstance | string): string =>
  typeof node === 'string' ? node : node.children.map(textOf).join('');

/** Everything below a view that a phone would not draw, or not let the user touch. */
export function refusalsIn(
  node: ReactTestInstance,
  {
    hasGestureRoot = false,
    isInText = false,
    isInList = false,
    isInElement = false,
    isInButton = false,
    isInKnownList = false,
    veil = '',
  } = {},
): string[] {
  const found: string[] = [];
  const refuse = (what: string) => found.push(`${what} (in ${placeOf(node).slice(0, 5).join(' < ')})`);
  const { type, props } = node;

  if (typeof type === 'string') {
    isInText = HOLDS_TEXT.test(type);
    for (const name of TEXTS)
      if (typeof (props[name] ?? '') !== 'string') refuse(`${name}: ${props[name]} is no text`);
    for (const [name, value] of Object.entries(StyleSheet.flatten(props.style) ?? {})) {
      const isCss = typeof value === 'string' && !/^(auto|-?[\d.]+%)$/.test(value);
      if (LENGTH.test(name) && (isCss || Number.isNaN(value))) refuse(`${name}: ${value} is no length`);
      // TextAttributeProps.kt, letterSpacing
      if (name === 'fontSize' && Number(value) <= 0) refuse('Android ends an app with letters of no size');
      if (name === 'position' && !/^(absolute|relative|static)$/.test(String(value ?? 'static')))
        refuse(`position: ${value}`);
    }
    if (/^[a-z]/.test(type)) refuse(`<${type}> exists in browsers only`);
    // iPhones decode what comes as a whole (ImageView.swift, imageLoadCompleted), and half of a designer's photo is large.
    const address = [props.source].flat()[0]?.uri ?? '';
    if (/resize,p_50/.test(address)) refuse(`${address} comes by its own size, however small its place`);
    if (/^(RCT)?Text(Input)?$/.test(type) && props.allowFontScaling !== false)
      refuse(`"${props.placeholder ?? node.children.join('')}" follows the system's font size`);
    if (veil !== 'closed') veil = veilOf(node) ?? veil;
    if (Platform.OS === 'ios' && veil === 'unseen' && props.onClick)
      refuse(`iPhones do not press the unseen button "${props.accessibilityLabel}"`);
    if (Platform.OS === 'ios') trapsOfIphone(node, type, isInList).forEach(refuse);
    else trapsOfAndroid(node, type).forEach(refuse);
    // RCTParagraphComponentAccessibilityProvider.mm: a text is touched where it first stood, before any scrolling. A view
    // without a tab stop has a button inside that does the same.
    if (Platform.OS === 'ios' && props.accessible === false && props.onClick && props.tabIndex !== -1)
      refuse(`an iPhone's screen reader has only the texts of "${textOf(node)}" to press`);
    // It takes what is in an accessible view for one element.
    if (isInElement && ((props.onClick && props.tabIndex !== -1) || /TextInput/.test(type)))
      refuse(`an iPhone's screen reader does not find "${props.accessibilityLabel ?? type}"`);
    // RCTScrollViewComponentView.mm, _shouldDisableScrollInteraction
    if (Platform.OS === 'ios' && isInButton && props.horizontal && !node.findAll(takesPresses).length)
      refuse('an iPhone does not scroll a strip whose touch goes to the button around it');
    isInButton ||= takesPresses(node);
    isInElement ||= props.accessible === true;
    isInList ||= isList(type, props);
  } else if (type === GestureHandlerRootView) {
    hasGestureRoot = true;
    if (props.pointerEvents ?? StyleSheet.flatten(props.style)?.pointerEvents)
      refuse('Android ignores pointerEvents on a GestureHandlerRootView');
  } else if (type === GestureDetector) {
    if (!hasGestureRoot) refuse('a gesture without a GestureHandlerRootView above it');
    for (const { handlers, config, handlerName } of props.gesture.toGestureArray()) {
      if (handlerName === 'NativeViewGestureHandler') {
        // NativeViewGestureHandler.kt, DEFAULT_SHOULD_CANCEL_WHEN_OUTSIDE and shouldBeCancelledBy
        if (config.shouldCancelWhenOutside !== false)
          refuse('Android stops a list where the finger leaves it');
        if (Platform.OS === 'android' && isInKnownList && !config.disallowInterruption)
          refuse('Android leaves a list for the one around it when the finger strays');
        isInKnownList = true;
      }
      if (!config.runOnJS)
        Object.values(handlers)
          .flatMap(it => faultsOfWorklet(it))
          .forEach(refuse);
    }
  }

  for (const child of node.children) {
    if (typeof child !== 'string')
      found.push(
        ...refusalsIn(child, {
          hasGestureRoot,
          isInText,
          isInList,
          isInElement,
          isInButton,
          isInKnownList,
          veil,
        }),
      );
    else if (!isInText) refuse(`the text "${child}" stands outside of a Text`);
  }
  return found;
}
