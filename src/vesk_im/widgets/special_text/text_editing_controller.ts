import { ChangeNotifier, type Unsubscribe } from '@/platform/emitter';
import { charactersOf, withoutInputMarks } from '@/vesk_base/utils/text_formatters';

import { splitSpecialText } from './special_spans';

/** The selected range. Equal offsets are a caret, and -1 means that there is none. */
export interface TextSelection {
  readonly baseOffset: number;
  readonly extentOffset: number;
}

interface FocusTarget {
  focus(): void;
  blur(): void;
  /** Applies the controller's selection to the field. */
  showSelection(): void;
}

const NO_CARET: TextSelection = { baseOffset: -1, extentOffset: -1 };

/** The text of a `SpecialTextField` as it is sent, with codes such as "[微笑]" for emoji. */
export class TextEditingController extends ChangeNotifier {
  /** Offsets in `text`. A field without focus has no caret. */
  selection = NO_CARET;
  hasFocus = false;
  private selectionBeforeBlur = NO_CARET;
  private field: FocusTarget | null = null;

  constructor(private value = '') {
    super();
  }

  get text() {
    return this.value;
  }

  set text(text: string) {
    this.setValue(text);
  }

  /** The text for sending: without the marks of an unfinished word or dictation. */
  get written() {
    return withoutInputMarks(this.value);
  }

  /** Changes the text and moves the caret to `caret`, by default to the end. */
  setValue(text: string, caret = text.length) {
    this.value = text;
    this.select(caret);
    this.notifyListeners();
  }

  select(baseOffset: number, extentOffset = baseOffset) {
    this.selection = { baseOffset, extentOffset };
  }

  selectAll() {
    this.select(0, this.value.length);
    this.field?.showSelection();
  }

  clear() {
    this.setValue('');
  }

  /** Replaces the selection with a text. Without a caret, the text is appended. */
  insert(text: string) {
    const [start, end] = this.selected;
    this.setValue(this.value.slice(0, start) + text + this.value.slice(end), start + text.length);
  }

  /** Like the backspace key: deletes the selection, or the character or whole emoji before the caret. */
  deleteBackward() {
    const [start, end] = this.selected;
    const character = start === end ? (charactersOf(this.value.slice(0, start)).at(-1)?.length ?? 0) : 0;
    const from = start - character;
    this.acceptEdit(this.value.slice(0, from) + this.value.slice(end), from);
  }

  /**
   * Applies the user's edit. If it deletes a part of an emoji code or of another text in brackets, deletes all of that.
   */
  acceptEdit(text: string, caret: number) {
    const removedTo = caret + this.value.length - text.length;
    const isDeletion = removedTo > caret && text === this.value.slice(0, caret) + this.value.slice(removedTo);
    const touched = isDeletion
      ? splitSpecialText(this.value).filter(
          it => it.kind !== 'text' && it.start < removedTo && it.start + it.source.length > caret,
        )
      : [];
    const first = touched[0];
    const last = touched.at(-1);
    if (!first || !last) return this.setValue(text, caret);
    const from = Math.min(first.start, caret);
    const to = Math.max(last.start + last.source.length, removedTo);
    this.setValue(this.value.slice(0, from) + this.value.slice(to), from);
  }

  /** Connects the field that shows the text. Call the returned function when the field unmounts. */
  attach(field: FocusTarget): Unsubscribe {
    this.field = field;
    return () => {
      if (this.field === field) this.field = null;
    };
  }

  requestFocus() {
    this.field?.focus();
  }

  unfocus() {
    this.field?.blur();
  }

  /** Called by the field when it gets or loses the focus. */
  changeFocus(hasFocus: boolean) {
    this.hasFocus = hasFocus;
    this.selectionBeforeBlur = this.lastSelection;
    // After a new focus, phones and browsers report the caret only if it has moved.
    this.selection = hasFocus ? this.selectionBeforeBlur : NO_CARET;
  }

  /** The current selection or, without focus, the last one. */
  get lastSelection() {
    return this.selection.baseOffset < 0 ? this.selectionBeforeBlur : this.selection;
  }

  /** The offsets of the selection, or twice the end of the text if there is no caret. */
  get selected(): [start: number, end: number] {
    const { baseOffset, extentOffset } = this.selection;
    return baseOffset < 0 ? [this.value.length, this.value.length] : [baseOffset, extentOffset];
  }
}
