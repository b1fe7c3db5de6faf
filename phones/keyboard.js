// Mocks the system's keyboard: opens when a field gets the focus, closes when no field has it.
const { DeviceEventEmitter, Keyboard, Platform, TextInput } = require('react-native');

/** Duration of the keyboard's animation in milliseconds. */
const MOTION = 20;
const endCoordinates = { screenX: 0, screenY: 476, width: 375, height: 336 };

/** @type {{ blur(): void } | null} */
let focused = null;
let isOpen = false;

/** Opens or closes the keyboard a tick later: it stays open if another field has taken the focus by then. */
function follow() {
  setTimeout(() => {
    if (isOpen === !!focused) return;
    isOpen = !!focused;
    const change = isOpen ? 'Show' : 'Hide';
    const event = { duration: 250, easing: 'keyboard', endCoordinates };
    if (Platform.OS === 'ios') DeviceEventEmitter.emit(`keyboardWill${change}`, event);
    setTimeout(() => DeviceEventEmitter.emit(`keyboardDid${change}`, event), MOTION);
  });
}

Object.assign(TextInput.prototype, {
  focus() {
    if (focused === this) return;
    focused?.blur();
    focused = this;
    setTimeout(() => focused === this && this.props.onFocus?.({ nativeEvent: { target: 1 } }));
    follow();
  },
  blur() {
    if (focused !== this) return;
    focused = null;
    setTimeout(() => this.props.onBlur?.({ nativeEvent: { target: 1 } }));
    follow();
  },
  isFocused() {
    return focused === this;
  },
  setSelection() {},
  componentDidMount() {
    if (this.props.autoFocus) this.focus();
  },
  /** Unmounting a focused field closes the keyboard, but fires no `onBlur`. */
  componentWillUnmount() {
    if (focused !== this) return;
    focused = null;
    follow();
  },
});
Keyboard.dismiss = () => focused?.blur();
