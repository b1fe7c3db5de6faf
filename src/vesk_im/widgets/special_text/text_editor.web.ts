import { EditableText } from './editable_text.web';
import type { TextEditingController } from './text_editing_controller';

interface Options {
  format?: (oldText: string, newText: string) => string;
  emojiStyle: () => Partial<CSSStyleDeclaration>;
  /** Called when the field becomes empty or is no longer empty. */
  onBlank: (isBlank: boolean) => void;
  menu: { show(): void; hide(): void };
}

/** Makes an element editable and keeps it in sync with the controller, until the returned function is called. */
export function editText(
  element: HTMLElement,
  controller: TextEditingController,
  { format = (_, text) => text, emojiStyle, onBlank, menu }: Options,
): () => void {
  const editable = new EditableText(element);
  const end = new AbortController();
  const on = <K extends keyof HTMLElementEventMap>(
    type: K,
    listener: (event: HTMLElementEventMap[K]) => void,
  ) => element.addEventListener(type, listener, { signal: end.signal });

  const show = () => {
    editable.show(controller.text, emojiStyle());
    onBlank(!controller.text);
    if (controller.hasFocus && controller.selection.baseOffset >= 0) editable.select(controller.selection);
    // A browser scrolls to the caret only after its own changes, not after this one.
    if (controller.selection.baseOffset === controller.text.length) element.scrollTop = element.scrollHeight;
  };
  const accept = (text: string, caret: number) => {
    const accepted = format(controller.text, text);
    controller.acceptEdit(accepted, Math.min(caret, accepted.length));
  };
  const acceptShown = () => accept(editable.text, editable.selection?.baseOffset ?? Infinity);
  const replaceSelected = (text: string) => {
    const { baseOffset, extentOffset } = controller.selection;
    const [before, after] = [controller.text.slice(0, baseOffset), controller.text.slice(extentOffset)];
    accept(before + text + after, baseOffset + text.length);
  };

  // Edits are read only after an IME composition has ended, because changing the text would break the composition.
  let isComposing = false;
  on('compositionstart', () => (isComposing = true));
  on('compositionend', () => {
    isComposing = false;
    acceptShown();
  });
  on('input', () => {
    if (isComposing) onBlank(false);
    else acceptShown();
  });
  on('beforeinput', event => {
    if (event.inputType !== 'insertParagraph' && event.inputType !== 'insertLineBreak') return;
    event.preventDefault();
    replaceSelected('\n');
  });
  on('paste', event => {
    event.preventDefault();
    replaceSelected(event.clipboardData?.getData('text/plain').replaceAll('\r\n', '\n') ?? '');
  });
  const copy = (event: ClipboardEvent) => {
    const { baseOffset, extentOffset } = controller.selection;
    event.preventDefault();
    if (baseOffset === extentOffset) return; // nothing selected: keep the clipboard
    event.clipboardData?.setData('text/plain', controller.text.slice(baseOffset, extentOffset));
  };
  on('copy', copy);
  on('cut', event => {
    copy(event);
    replaceSelected('');
  });
  on('focus', () => controller.changeFocus(true));
  on('blur', () => {
    controller.changeFocus(false);
    menu.hide();
  });
  const noteSelection = () => {
    if (controller.hasFocus && !isComposing)
      controller.selection = editable.selection ?? controller.selection;
  };
  document.addEventListener('selectionchange', noteSelection, { signal: end.signal });

  on('pointerdown', menu.hide);
  on('keydown', menu.hide);
  on('pointerup', () => {
    noteSelection();
    const [start, end] = controller.selected;
    if (start < end) menu.show();
  });
  // A right click or a long press.
  on('contextmenu', event => {
    event.preventDefault();
    if (!controller.hasFocus) controller.requestFocus();
    noteSelection();
    menu.show();
  });

  element.contentEditable = 'plaintext-only';
  const detach = controller.attach({
    focus() {
      const { selection, text } = controller;
      const caret = selection.baseOffset < 0 ? text.length : selection.baseOffset;
      // Without `preventScroll`, the page would jump if the field is still sliding in.
      element.focus({ preventScroll: true });
      editable.select({ baseOffset: caret, extentOffset: caret });
    },
    blur: () => element.blur(),
    showSelection: () => editable.select(controller.selection),
  });
  const stopListening = controller.addListener(show);
  show();
  return () => {
    end.abort();
    stopListening();
    detach();
  };
}
