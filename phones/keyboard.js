// The system's keyboard: it opens for the field that has been touched or asks for it, and goes with that one.
const { DeviceEventEmitter, Keyboard, Platform, TextInput } = require('react-native');

/** Milliseconds in which it moves. */
const MOTION = 20;
const endCoordinates = { screenX: 0, screenY: 476, width: 375, height: 336 };

/** @type {{ blur(): void } | null} */
let focused = null;
let isOpen = false;

/** A moment later, since the next field may take it over. */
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
  /** Nobody hears that it has lost the keyboard. */
  componentWillUnmount() {
    if (focused !== this) return;
    focused = null;
    follow();
  },
});
Keyboard.dismiss = () => focused?.blur();
