import { ChangeNotifier, type Unsubscribe } from '@/platform/emitter';
import { charactersOf, withoutSyllableGaps } from '@/vesk_base/utils/text_formatters';

import { splitSpecialText } from './special_spans';

/** What is selected; the caret when both are the same, and no caret at -1. */
export interface TextSelection {
  readonly baseOffset: number;
  readonly extentOffset: number;
}

interface FocusTarget {
  focus(): void;
  blur(): void;
  /** Marks what the controller has selected. */
  showSelection(): void;
}

const NO_CARET: TextSelection = { baseOffset: -1, extentOffset: -1 };

/** The text of a `SpecialTextField`, as it is sent: with "[微笑]" for a picture. It notifies when it has changed. */
export class TextEditingController extends ChangeNotifier {
  /** Its offsets count in the text. A field without the focus has no caret. */
  selection = NO_CARET;
  hasFocus = false;
  private selectionAtLeaving = NO_CARET;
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

  /** The text for others to read: its last word may be spelled and not chosen yet. */
  get written() {
    return withoutSyllableGaps(this.value);
  }

  /** Changes the text and puts the caret behind it, or where told. */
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

  /** Puts a text in the place of what is selected; at the end when there is no caret. */
  insert(text: string) {
    const [start, end] = this.selected;
    this.setValue(this.value.slice(0, start) + text + this.value.slice(end), start + text.length);
  }

  /** What the backspace key does: removes what is selected, or the character or the whole emoji before the caret. */
  deleteBackward() {
    const [start, end] = this.selected;
    const character = start === end ? (charactersOf(this.value.slice(0, start)).at(-1)?.length ?? 0) : 0;
    const from = start - character;
    this.acceptEdit(this.value.slice(0, from) + this.value.slice(end), from);
  }

  /** Takes what the user has made of the text. Who deletes a part of a token deletes the whole of it. */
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

  /** For the field that shows the text; call the returned function when it is gone. */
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

  /** For the field: the user has entered or left it. Leaving takes the caret away. */
  changeFocus(hasFocus: boolean) {
    this.hasFocus = hasFocus;
    if (hasFocus) return;
    this.selectionAtLeaving = this.lastSelection;
    this.selection = NO_CARET;
  }

  /** What is selected or, while the user is elsewhere, was. */
  get lastSelection() {
    return this.selection.baseOffset < 0 ? this.selectionAtLeaving : this.selection;
  }

  /** The end of the text while there is no caret. */
  get selected(): [start: number, end: number] {
    const { baseOffset, extentOffset } = this.selection;
    return baseOffset < 0 ? [this.value.length, this.value.length] : [baseOffset, extentOffset];
  }
}
