// Lays the mounted views out with the engine of React Native, and answers where they are.
import { Platform, StyleSheet } from 'react-native';
import { Direction, Errata, loadYoga, type Node, type Yoga } from 'yoga-layout/load';

import {
  type Box,
  type Container,
  type HostView,
  isInput,
  isLeaf,
  isRefreshControl,
  isScroll,
  isText,
  isView,
  ownStyleOf,
  sourceOf,
  type Style,
} from './host_view';
import { type Run, runsOf, sizeOfText } from './text_size';
import { SETTERS } from './yoga_styles';

interface Entry {
  node: Node;
  parent?: HostView;
  props?: object;
  isHidden?: boolean;
  style: Style;
  kids: HostView[];
  /** What a text or a field shows, and the same as one text to compare. */
  runs: Run[];
  content?: string;
  /** What the view and its content have been told of their places. */
  told?: string;
  toldContent?: string;
  /** The address of the picture that has come. */
  picture?: string;
}

/** In pixels of its own, whatever its view. */
const PICTURE = { width: 320, height: 240 };

const AT_MOST = 2;
const EXACTLY = 1;
const UNLIMITED = 0;

/** The room that an Android field takes for itself where the app sets none (ReactTextInputManager.java). */
const fieldPadding = (style: Style) => {
  const has = (...names: string[]) => ['padding', ...names].some(it => style[it] !== undefined);
  return {
    ...(!has('paddingHorizontal', 'paddingLeft', 'paddingStart') && { paddingLeft: 4 }),
    ...(!has('paddingHorizontal', 'paddingRight', 'paddingEnd') && { paddingRight: 4 }),
    ...(!has('paddingVertical', 'paddingTop') && { paddingTop: 10 }),
    ...(!has('paddingVertical', 'paddingBottom') && { paddingBottom: 11 }),
  };
};

/** The style with what React Native's own components add to it, and the preset's stand-ins leave out. */
function styleOf(view: HostView, parent?: HostView): Style {
  const own = ownStyleOf(view);
  if (view.isHidden || isRefreshControl(view)) return { ...own, display: 'none' };
  if (isScroll(view)) {
    const flexDirection = view.props.horizontal ? 'row' : 'column';
    return { flexGrow: 1, flexShrink: 1, flexDirection, overflow: 'scroll', ...own };
  }
  if (parent && isScroll(parent))
    return {
      ...(parent.props.horizontal && { flexDirection: 'row' }),
      ...StyleSheet.flatten(parent.props.contentContainerStyle),
      ...own,
    };
  if (isText(view)) return { overflow: 'hidden', ...own };
  if (view.type === 'Image') {
    const source = sourceOf(view);
    const { width = source?.width, height = source?.height } = view.props;
    return { width, height, overflow: 'hidden', ...own };
  }
  return isInput(view) && Platform.OS === 'android' ? { ...fieldPadding(own), ...own } : own;
}

/** The views of one drawn component, and their places. */
export class PhoneLayout {
  private static yoga: Yoga;
  private readonly entries = new Map<HostView, Entry>();
  private readonly config = PhoneLayout.yoga.Config.create();
  private readonly root: Node;
  private tops: HostView[] = [];

  /** The engine; without it there is no layout. */
  static async load() {
    PhoneLayout.yoga ??= await loadYoga();
  }

  constructor(
    private readonly container: Container,
    private readonly screen: { width: number; height: number },
  ) {
    // React Native keeps the engine's old errors (YogaLayoutableShadowNode.cpp).
    this.config.setErrata(Errata.All);
    // Rounded to pixels, texts would grow a little with each further layout.
    this.config.setPointScaleFactor(0);
    this.root = PhoneLayout.yoga.Node.create(this.config);
  }

  /** Takes over what React has changed, and lays out again. */
  update() {
    const children = this.container.children.filter(isView);
    this.adopt(this.root, this.tops, children, undefined);
    this.tops = children;
    this.root.calculateLayout(this.screen.width, this.screen.height, Direction.LTR);
  }

  private adopt(node: Node, old: HostView[], now: HostView[], parent: HostView | undefined) {
    if (old.length !== now.length || old.some((it, index) => it !== now[index])) {
      for (const it of old) {
        const entry = this.entries.get(it);
        if (entry) node.removeChild(entry.node);
        if (!now.includes(it)) this.drop(it);
      }
      now.forEach((it, index) => {
        const entry = this.entries.get(it) ?? this.enter(it);
        entry.parent = parent;
        node.insertChild(entry.node, index);
      });
    }
    for (const it of now) this.sync(it, parent);
  }

  private enter(view: HostView): Entry {
    const entry: Entry = { node: PhoneLayout.yoga.Node.create(this.config), style: {}, kids: [], runs: [] };
    this.entries.set(view, entry);
    if (isText(view) || isInput(view))
      entry.node.setMeasureFunc((width, widthMode, height, heightMode) => {
        const limit = widthMode === UNLIMITED ? 1e6 : width;
        const size = sizeOfText(entry.runs, limit, linesOf(view));
        const fitted = heightMode === AT_MOST ? Math.min(height, size.height) : size.height;
        return {
          width: widthMode === EXACTLY ? width : size.width,
          height: heightMode === EXACTLY ? height : fitted,
        };
      });
    return entry;
  }

  private drop(view: HostView) {
    const entry = this.entries.get(view);
    if (!entry) return;
    for (const it of entry.kids) {
      entry.node.removeChild(this.entries.get(it)!.node);
      this.drop(it);
    }
    this.entries.delete(view);
    entry.node.free();
  }

  private sync(view: HostView, parent: HostView | undefined) {
    const entry = this.entries.get(view)!;
    const { props, isHidden } = view;
    const isNew = entry.props !== props || entry.isHidden !== isHidden;
    if (isNew || props.jestAnimatedStyle || (parent && isScroll(parent))) {
      Object.assign(entry, { props, isHidden });
      this.restyle(entry, styleOf(view, parent));
    }
    if (isText(view) || isInput(view)) {
      const runs = runsOf(view);
      const content = JSON.stringify([runs, linesOf(view)]);
      if (content !== entry.content) {
        Object.assign(entry, { content, runs });
        entry.node.markDirty();
      }
    }
    if (isLeaf(view)) return;
    const old = entry.kids;
    entry.kids = view.children.filter(isView);
    this.adopt(entry.node, old, entry.kids, view);
  }

  private restyle(entry: Entry, style: Style) {
    for (const name of new Set([...Object.keys(entry.style), ...Object.keys(style)]))
      if (entry.style[name] !== style[name]) SETTERS[name]?.(entry.node, style[name]);
    entry.style = style;
  }

  /** A view's place within its parent. */
  frameOf(view: HostView): Box | undefined {
    const node = this.entries.get(view)?.node;
    if (!node) return undefined;
    const { left, top, width, height } = node.getComputedLayout();
    return { x: left, y: top, width, height };
  }

  /** A view's place in the window, moved as its ancestors are. */
  boxOf(view: HostView): Box | undefined {
    const parent = this.entries.get(view)?.parent;
    return this.boxWithin(view, (parent && this.boxOf(parent)) ?? { x: 0, y: 0 });
  }

  /** The same, when the place of its parent is known. */
  boxWithin(view: HostView, around: Pick<Box, 'x' | 'y'>): Box | undefined {
    const frame = this.frameOf(view);
    if (!frame) return undefined;
    const [dx, dy] = shiftOf(view, frame);
    return { ...frame, x: frame.x + dx + around.x, y: frame.y + dy + around.y };
  }

  /** What a view and those in it have been laid out with, for another engine. */
  entryOf = (view: HostView) => this.entries.get(view);

  /** Tells the views where they are, as a phone does after each layout. Answers whether one heard something new. */
  report() {
    let isNews = false;
    for (const [view, entry] of [...this.entries]) {
      const { onLayout, onContentSizeChange } = view.props;
      const frame = onLayout && this.frameOf(view);
      const place = JSON.stringify(frame);
      if (frame && place !== entry.told) {
        isNews = true;
        entry.told = place;
        onLayout({ nativeEvent: { layout: frame }, persist() {} });
      }
      const content =
        onContentSizeChange && isScroll(view) && entry.kids.findLast(it => !isRefreshControl(it));
      const size = content && this.frameOf(content);
      const contentSize = size && `${size.width} ${size.height}`;
      if (contentSize && contentSize !== entry.toldContent) {
        isNews = true;
        entry.toldContent = contentSize;
        onContentSizeChange(size.width, size.height);
      }
      const address = pictureOf(view);
      if (address && address !== entry.picture) {
        isNews = true;
        entry.picture = address;
        view.props.onLoad!({ nativeEvent: { source: { ...PICTURE, uri: address, url: address } } });
      }
    }
    return isNews;
  }
}

/** The address that a view loads, if it tells of it: GlideRequestListener.kt, ImageView.swift, RCTImageComponentView.mm. */
const pictureOf = (view: HostView) =>
  view.props.onLoad && /Image/.test(view.type) ? sourceOf(view)?.uri : undefined;

export const linesOf = (view: HostView) =>
  isInput(view) && !view.props.multiline ? 1 : (view.props.numberOfLines ?? 0);

/** How far a view is moved after the layout. */
function shiftOf(view: HostView, { width, height }: Box): [number, number] {
  const { transform } = ownStyleOf(view);
  const part = (value: unknown, whole: number) => {
    if (typeof value === 'number') return value;
    return /%$/.test(String(value)) ? (parseFloat(String(value)) / 100) * whole : 0;
  };
  const steps = (Array.isArray(transform) ? transform : []) as {
    translateX?: unknown;
    translateY?: unknown;
  }[];
  return [
    steps.reduce((sum, it) => sum + part(it.translateX, width), 0),
    steps.reduce((sum, it) => sum + part(it.translateY, height), 0),
  ];
}
