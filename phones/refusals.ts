// Finds views that work in a browser but fail on a phone.
import { Platform, StyleSheet } from 'react-native';
import { GestureDetector, GestureHandlerRootView } from 'react-native-gesture-handler';
import type { ReactTestInstance } from 'react-test-renderer';

import { faultsOfWorklet } from './worklets';

const LENGTH =
  /^((min|max)?(width|height)|top|left|right|bottom|(margin|padding)\w*|(row|column)?gap|fontSize|lineHeight|flexBasis)$/i;
/** Android casts these to strings, and crashes if they are numbers: BaseViewManagerDelegate.kt. */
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

/** iOS cuts off the top of Chinese characters if the line height is less than this multiple of the font size. */
const LEAST_LINE = 1.15;

/**
 * Exempt from the check for fields behind the keyboard: this one has to scroll its own text, so the checkout page
 * scrolls it into view.
 */
const MOVES_BY_ITSELF = '备注';

/** The fakes of cameras. Their images are small, so it does no harm that Android decodes them at full size. */
const PLAYED = /CameraView|StreamView/;

const pointerEventsOf = ({ props }: ReactTestInstance) =>
  props.pointerEvents ?? StyleSheet.flatten(props.style)?.pointerEvents;

const isOutOfReach = (node: ReactTestInstance | null): boolean =>
  !!node && (pointerEventsOf(node) === 'none' || isOutOfReach(node.parent));

/** Problems that only Android has with a view. */
function trapsOfAndroid(node: ReactTestInstance, type: string) {
  const address = [node.props.source].flat()[0]?.uri ?? '';
  const isWhole = /^(Image|RCTImageView)$/.test(type) && /^http(?!.*x-oss-process)/.test(address);
  const { secureTextEntry, autoCapitalize, placeholder, accessibilityState, accessibilityLabel } = node.props;
  return [
    // React Native decodes its own images at full size, however small they are shown: ReactImageView.kt, shouldResize.
    isWhole && !PLAYED.test(placeOf(node).join()) && `${address} is decoded at full size`,
    // `autoCapitalize` defaults to "sentences", for passwords too: ReactTextInputManager.kt, reconcileAutoCapitalize.
    secureTextEntry &&
      autoCapitalize !== 'none' &&
      `"${placeholder}" capitalizes the first letter of a password`,
    // Android never removes the word "busy" from a button without a label: BaseViewManager.java,
    // updateViewContentDescription.
    !accessibilityLabel &&
      typeof accessibilityState?.busy === 'boolean' &&
      'a button without a label, which screen readers keep calling "busy"',
    // Touches go to the player's native view, which React Native does not know (TouchTargetHelper.kt,
    // findClosestReactAncestor), with coordinates relative to the video (VideoView.kt, onTouchEvent).
    type === 'VideoView' && !isOutOfReach(node) && 'a video that takes the touches of the button around it',
  ].filter(it => typeof it === 'string');
}

/** Problems that only iOS has with a view. */
function trapsOfIphone({ props, children }: ReactTestInstance, type: string, isInList: boolean) {
  const { fontSize = 14, lineHeight = Infinity, transform } = StyleSheet.flatten(props.style) ?? {};
  const address = [props.source].flat()[0]?.uri ?? '';
  return [
    // iOS applies the blur radius to the pixels of the original image: ImageView.swift, createTransformPipeline.
    props.blurRadius > 0 &&
      /^http(?!.*w_\d{1,3},)/.test(address) &&
      `${address} is too large to look blurred`,
    // iOS uses the line height as a maximum, and cuts off higher characters: RCTAttributedTextUtils.mm.
    /Text$/.test(type) &&
      children.some(it => /\p{Script=Han}/u.test(String(it))) &&
      lineHeight < LEAST_LINE * fontSize &&
      `the line height of "${children}" cuts off its top`,
    // With "center" iOS does not scale an image down: RCTImagePrimitivesConversions.h.
    type === 'Image' && props.resizeMode === 'center' && 'an image of which only the middle is visible',
    // Without `decelerationRate` the rate is 0: RNCWebViewImpl.m, scrollViewWillBeginDragging.
    type === 'RNCWebView' &&
      !props.decelerationRate &&
      'a web page that stops scrolling as soon as the finger is lifted',
    // iOS does not scroll a list while a view around it handles the touch, which "always" allows:
    // RCTScrollViewComponentView.mm, _shouldDisableScrollInteraction.
    isList(type, props) &&
      props.keyboardShouldPersistTaps === 'always' &&
      'a list that cannot be scrolled while the keyboard is open',
    // VirtualizedList.js flips an inverted list, so the end to which iOS scrolls is at the bottom.
    isList(type, props) &&
      JSON.stringify(transform)?.includes('"scaleY":-1') &&
      props.scrollsToTop !== false &&
      'an inverted list that a tap on the status bar scrolls to its lower end',
    // iOS scrolls the innermost scroll view to the caret. A multi-line field is one itself unless it disables
    // scrolling: RCTUITextView.mm.
    type === 'TextInput' &&
      isInList &&
      props.multiline &&
      props.scrollEnabled !== false &&
      props.accessibilityLabel !== MOVES_BY_ITSELF &&
      `the keyboard covers the field "${props.placeholder}"`,
  ].filter(it => typeof it === 'string');
}

/**
 * Whether the buttons in a view cannot be pressed: "closed" if the app wants that, "unseen" if the view is transparent,
 * so that only iOS ignores the presses.
 */
function veilOf(node: ReactTestInstance) {
  if (node.props['aria-hidden'] || pointerEventsOf(node) === 'none') return 'closed';
  // See `betterHitTest` in RCTViewComponentView.mm.
  return StyleSheet.flatten(node.props.style)?.opacity === 0 ? 'unseen' : undefined;
}

const isList = (type: string, props: { horizontal?: boolean }) =>
  type.startsWith('RCTScrollView') && !props.horizontal;

const takesPresses = ({ type, props }: ReactTestInstance): boolean =>
  typeof type === 'string' && !!props.onClick && props.onStartShouldSetResponder?.() === true;

const textOf = (node: ReactTestInstance | string): string =>
  typeof node === 'string' ? node : node.children.map(textOf).join('');

/** Finds everything in `node` that a phone would not show, or not let the user touch. */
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
      // Android requires a positive font size: TextAttributeProps.kt, letterSpacing.
      if (name === 'fontSize' && Number(value) <= 0) refuse('Android crashes on text with a font size of 0');
      if (name === 'position' && !/^(absolute|relative|static)$/.test(String(value ?? 'static')))
        refuse(`position: ${value}`);
    }
    if (/^[a-z]/.test(type)) refuse(`<${type}> exists in browsers only`);
    // `p_50` requests half the size of the original, and half of a designer's photo is still large. iOS decodes images
    // at full size: ImageView.swift, imageLoadCompleted.
    const address = [props.source].flat()[0]?.uri ?? '';
    if (/resize,p_50/.test(address)) refuse(`${address} is scaled relative to the original, not to the view`);
    if (/^(RCT)?Text(Input)?$/.test(type) && props.allowFontScaling !== false)
      refuse(`"${props.placeholder ?? node.children.join('')}" follows the system's font size`);
    if (veil !== 'closed') veil = veilOf(node) ?? veil;
    if (Platform.OS === 'ios' && veil === 'unseen' && props.onClick)
      refuse(`iPhones do not press the unseen button "${props.accessibilityLabel}"`);
    if (Platform.OS === 'ios') trapsOfIphone(node, type, isInList).forEach(refuse);
    else trapsOfAndroid(node, type).forEach(refuse);
    // VoiceOver taps a text at its position before any scrolling (RCTParagraphComponentAccessibilityProvider.mm), so
    // the button itself must be accessible. A button with `tabIndex` -1 need not be: it contains one that is.
    if (Platform.OS === 'ios' && props.accessible === false && props.onClick && props.tabIndex !== -1)
      refuse(`an iPhone's screen reader has only the texts of "${textOf(node)}" to press`);
    // A screen reader treats an accessible view as one element, and does not look inside.
    if (isInElement && ((props.onClick && props.tabIndex !== -1) || /TextInput/.test(type)))
      refuse(`an iPhone's screen reader does not find "${props.accessibilityLabel ?? type}"`);
    // iOS does not scroll a list inside a button that has taken the touch: RCTScrollViewComponentView.mm,
    // _shouldDisableScrollInteraction.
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
        // By default the gesture ends when the finger leaves the list: NativeViewGestureHandler.kt,
        // DEFAULT_SHOULD_CANCEL_WHEN_OUTSIDE and shouldBeCancelledBy.
        if (config.shouldCancelWhenOutside !== false)
          refuse('Android stops scrolling a list when the finger leaves its area');
        if (Platform.OS === 'android' && isInKnownList && !config.disallowInterruption)
          refuse('Android scrolls the outer list when the finger leaves the inner one');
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
