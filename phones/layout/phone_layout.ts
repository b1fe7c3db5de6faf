// Lays out the mounted views with Yoga, React Native's layout engine.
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
  /** The text of a text view or field; `content` is the same as a string, to detect changes. */
  runs: Run[];
  content?: string;
  /** The layout and content size that were last reported to the view. */
  told?: string;
  toldContent?: string;
  /** The URL whose `onLoad` was fired. */
  picture?: string;
}

/** The size in pixels that `onLoad` reports for every image. */
const PICTURE = { width: 320, height: 240 };

const AT_MOST = 2;
const EXACTLY = 1;
const UNLIMITED = 0;

/** The default padding of an Android text field: ReactTextInputManager.kt. */
const fieldPadding = (style: Style) => {
  const has = (...names: string[]) => ['padding', ...names].some(it => style[it] !== undefined);
  return {
    ...(!has('paddingHorizontal', 'paddingLeft', 'paddingStart') && { paddingLeft: 4 }),
    ...(!has('paddingHorizontal', 'paddingRight', 'paddingEnd') && { paddingRight: 4 }),
    ...(!has('paddingVertical', 'paddingTop') && { paddingTop: 10 }),
    ...(!has('paddingVertical', 'paddingBottom') && { paddingBottom: 11 }),
  };
};

/** The style of a view with the defaults of React Native's own components, which Jest's mocks of them lack. */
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

/** The layout of one rendered tree. */
export class PhoneLayout {
  private static yoga: Yoga;
  private readonly entries = new Map<HostView, Entry>();
  private readonly config = PhoneLayout.yoga.Config.create();
  private readonly root: Node;
  private tops: HostView[] = [];

  /** Call this first: Yoga loads asynchronously. */
  static async load() {
    PhoneLayout.yoga ??= await loadYoga();
  }

  constructor(
    private readonly container: Container,
    private readonly screen: { width: number; height: number },
  ) {
    // React Native enables all of Yoga's legacy bugs: YogaLayoutableShadowNode.cpp.
    this.config.setErrata(Errata.All);
    // Switches off the rounding to pixels, by which texts would grow a little with each further layout.
    this.config.setPointScaleFactor(0);
    this.root = PhoneLayout.yoga.Node.create(this.config);
  }

  /** Applies React's changes and computes the layout. */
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

  /** The position and size of a view, relative to its parent. */
  frameOf(view: HostView): Box | undefined {
    const node = this.entries.get(view)?.node;
    if (!node) return undefined;
    const { left, top, width, height } = node.getComputedLayout();
    return { x: left, y: top, width, height };
  }

  /** The position and size of a view in the window, with the transforms of its ancestors. */
  boxOf(view: HostView): Box | undefined {
    const parent = this.entries.get(view)?.parent;
    return this.boxWithin(view, (parent && this.boxOf(parent)) ?? { x: 0, y: 0 });
  }

  /** Like `boxOf`, if the position of the parent is already known. */
  boxWithin(view: HostView, around: Pick<Box, 'x' | 'y'>): Box | undefined {
    const frame = this.frameOf(view);
    if (!frame) return undefined;
    const [dx, dy] = shiftOf(view, frame);
    return { ...frame, x: frame.x + dx + around.x, y: frame.y + dy + around.y };
  }

  /** The style and content of a view, for the comparison with a browser. */
  entryOf = (view: HostView) => this.entries.get(view);

  /** Fires the layout and load events of views that have changed, as a phone does. Returns false if there were none. */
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

/**
 * The URL that a view loads, if it fires `onLoad`: GlideRequestListener.kt, ImageView.swift, RCTImageComponentView.mm.
 */
const pictureOf = (view: HostView) =>
  view.props.onLoad && /Image/.test(view.type) ? sourceOf(view)?.uri : undefined;

export const linesOf = (view: HostView) =>
  isInput(view) && !view.props.multiline ? 1 : (view.props.numberOfLines ?? 0);

/** How far `transform` moves a view. */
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
