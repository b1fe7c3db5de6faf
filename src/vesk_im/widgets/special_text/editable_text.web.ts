import { ExpressionUtil } from './expression_util';
import { splitSpecialText } from './special_spans';
import type { TextSelection } from './text_editing_controller';

/** The text and selection of an editable element. Emoji are images whose `alt` is their code, such as "[微笑]". */
export class EditableText {
  constructor(private readonly element: HTMLElement) {}

  get text() {
    return textOf(this.element);
  }

  /** The selection or caret, or null if it is outside of the element. */
  get selection(): TextSelection | null {
    const range = getSelection()?.rangeCount ? getSelection()!.getRangeAt(0) : null;
    if (!range || !this.element.contains(range.commonAncestorContainer)) return null;
    return {
      baseOffset: this.offsetOf(range.startContainer, range.startOffset),
      extentOffset: this.offsetOf(range.endContainer, range.endOffset),
    };
  }

  select({ baseOffset, extentOffset }: TextSelection) {
    getSelection()?.setBaseAndExtent(...this.pointAt(baseOffset), ...this.pointAt(extentOffset));
  }

  /** Does nothing if the text is already shown, because replacing the nodes would clear the browser's undo history. */
  show(text: string, emojiStyle: Partial<CSSStyleDeclaration>) {
    const spans = splitSpecialText(text);
    const names = spans.filter(it => it.kind === 'emoji').map(it => it.source);
    const shown = Array.from(this.element.querySelectorAll('img'), it => it.alt);
    if (this.text === text && names.join() === shown.join()) return;

    const nodes = spans.map(({ kind, source, content }) => {
      if (kind !== 'emoji') return document.createTextNode(source);
      const image = document.createElement('img');
      image.src = (ExpressionUtil.expressionProvider(content) as { uri: string }).uri;
      image.alt = source;
      Object.assign(image.style, emojiStyle);
      return image;
    });
    // A browser shows a line break at the end only if a `br` follows.
    this.element.replaceChildren(...nodes, ...(text.endsWith('\n') ? [document.createElement('br')] : []));
  }

  private offsetOf(node: Node, offset: number) {
    const before = document.createRange();
    before.selectNodeContents(this.element);
    before.setEnd(node, offset);
    return textOf(before.cloneContents()).length;
  }

  private pointAt(offset: number): [Node, number] {
    let rest = offset;
    const children = Array.from(this.element.childNodes);
    for (const [index, child] of children.entries()) {
      const { length } = textOf(child);
      if (child instanceof Text && rest <= length) return [child, rest];
      // The caret cannot be inside of an image.
      if (rest < length) return [this.element, index];
      rest -= length;
    }
    return [this.element, children.length];
  }
}

function textOf(node: Node): string {
  if (node instanceof Text) return node.data;
  if (node instanceof HTMLImageElement) return node.alt;
  const parts = Array.from(node.childNodes, it => (it instanceof HTMLBRElement ? '\n' : textOf(it)));
  // The last `br` is only a placeholder, see `show`.
  if (node.lastChild instanceof HTMLBRElement) parts.pop();
  return parts.join('');
}
