// Where a finger on a page leads, on Android and on iPhones.
import { Platform } from 'react-native';

import { type Box, componentsAround, type HostView, isLeaf, isScroll, isView, ownStyleOf } from './host_view';
import { layoutAround } from './measures';
import type { PhoneLayout } from './phone_layout';

interface Point {
  x: number;
  y: number;
}

/** A view as a phone mounts it: those above it come first in `layers`. */
interface Layer {
  view: HostView;
  box: Box;
  /** Its buttons stretch so far beyond it. */
  slop: number;
  events: string;
  clips: boolean;
  layers: Layer[];
}

type Props = Record<string, unknown>;

const HANDLER = /^on(Click|Touch|Responder|StartShould|MoveShould|Pointer)/;

/** ViewShadowNode.cpp: what stands in any other view is mounted beside it. */
function holdsItsViews(view: HostView, { events, clips }: Pick<Layer, 'events' | 'clips'>) {
  const props: Props = { ...view.props };
  const { opacity = 1, transform, zIndex } = ownStyleOf(view);
  return (
    view.type !== 'View' ||
    props.collapsable === false ||
    !!(props.accessible || props.nativeID || transform) ||
    zIndex !== undefined ||
    opacity !== 1 ||
    clips ||
    /^(none|box-only)$/.test(events) ||
    Object.keys(props).some(name => HANDLER.test(name) && props[name])
  );
}

const isColoured = (view: HostView) => {
  const { backgroundColor = 'transparent' } = ownStyleOf(view);
  return backgroundColor !== 'transparent';
};

/** Without any of these, a view that does not hold its own is not mounted at all. */
const isDrawn = (view: HostView) => {
  const { borderWidth, boxShadow } = ownStyleOf(view);
  return isColoured(view) || !!(borderWidth || boxShadow || (view.props as Props).testID);
};

/** All that is mounted for a view, and how high it lies. */
function mount(view: HostView, layout: PhoneLayout, around: Point): { layer: Layer; level: number }[] {
  const box = layout.boxWithin(view, around);
  const style = ownStyleOf(view);
  const props: Props = { ...view.props };
  const isUnseen = Platform.OS === 'ios' && Number(style.opacity ?? 1) < 0.01;
  const events = String(props.pointerEvents ?? style.pointerEvents ?? 'auto');
  if (!box || view.isHidden || isUnseen || style.display === 'none') return [];
  const clips = isScroll(view) || isLeaf(view) || /hidden|scroll/.test(String(style.overflow));
  const inside = isLeaf(view) ? [] : view.children.filter(isView).flatMap(it => mount(it, layout, box));
  const slop = typeof props.hitSlop === 'number' ? props.hitSlop : 0;
  const layer: Layer = { view, box, slop, events, clips, layers: [] };
  const own = { layer, level: Number(style.zIndex ?? 0) };
  if (!holdsItsViews(view, layer)) return isDrawn(view) ? [own, ...inside] : inside;
  layer.layers = inside
    .sort((a, b) => a.level - b.level)
    .map(it => it.layer)
    .reverse();
  // The tabs' pages lie side by side, whatever their styles say.
  if (view.type === 'RNCViewPager')
    layer.layers = layer.layers.reverse().slice(Number(props.initialPage)).slice(0, 1);
  return [own];
}

const isOn = ({ x, y }: Point, { box, slop }: Layer) =>
  x >= box.x - slop && x < box.x + box.width + slop && y >= box.y - slop && y < box.y + box.height + slop;

/** TouchTargetHelper.kt; RCTViewComponentView.mm, betterHitTest. */
function touched(point: Point, layers: Layer[]): Layer | undefined {
  for (const layer of layers) {
    const { events, clips } = layer;
    if (events === 'none' || (clips && !isOn(point, layer))) continue;
    const within = events === 'box-only' ? undefined : touched(point, layer.layers);
    if (within) return within;
    if (events !== 'box-none' && isOn(point, layer)) return layer;
  }
  return undefined;
}

/** The views of gestures that hear of a finger on Android: GestureHandlerOrchestrator.kt, traverseWithPointerEvents. */
function heard(point: Point, layers: Layer[], gestures: Set<HostView>): HostView[] | undefined {
  for (const layer of layers) {
    const { view, events, clips } = layer;
    if (events === 'none' || (clips && !isOn(point, layer))) continue;
    const within = events === 'box-only' ? undefined : heard(point, layer.layers, gestures);
    const isOwn = gestures.has(view) && isOn(point, layer) && (events !== 'box-none' || within);
    if (isOwn) return [...(within ?? []), view];
    // It looks through views without a colour.
    if (within || (events !== 'box-none' && isColoured(view) && isOn(point, layer))) return within ?? [];
  }
  return undefined;
}

const layersOf = (top: HostView) => mount(top, layoutAround(top), { x: 0, y: 0 }).map(it => it.layer);

/** Which of the gestures' views hear of a finger. */
export const gesturesAt = (point: Point, top: HostView, gestures: Set<HostView>) =>
  heard(point, layersOf(top), gestures) ?? [];

const meet = (a: Box, b: Box): Box => {
  const [x, y] = [Math.max(a.x, b.x), Math.max(a.y, b.y)];
  return {
    x,
    y,
    width: Math.min(a.x + a.width, b.x + b.width) - x,
    height: Math.min(a.y + a.height, b.y + b.height) - y,
  };
};

/** The buttons of a page that a finger on their middle does not press, though nothing can be seen to cover them. */
export function deadButtons(page: HostView, screen: Box): string[] {
  const layers = layersOf(page);
  const parents = new Map<HostView, HostView>();
  const isWithin = (view: HostView | undefined, around: HostView): boolean =>
    !!view && (view === around || isWithin(parents.get(view), around));
  /** Whether something with a colour lies between the finger and the button. */
  const isVeiled = (view: HostView | undefined, button: HostView): boolean =>
    !!view && !isWithin(button, view) && (isColoured(view) || isVeiled(parents.get(view), button));

  const note = (view: HostView) =>
    view.children.filter(isView).forEach(it => {
      parents.set(it, view);
      note(it);
    });
  note(page);

  const look = (all: Layer[], room: Box): string[] =>
    all.flatMap(({ view, box, clips, events, layers: inside }) => {
      const seen = meet(box, room);
      if (events === 'none' || ownStyleOf(view).opacity === 0) return [];
      const found = look(inside, clips ? seen : room);
      if (!(view.props as Props).onClick || seen.width < 1 || seen.height < 1) return found;
      const finger = { x: seen.x + seen.width / 2, y: seen.y + seen.height / 2 };
      const target = touched(finger, layers)?.view;
      if (isWithin(target, view) || isVeiled(target, view)) return found;
      const name = (it: HostView) => `${it.type} in ${componentsAround(it).slice(0, 4).join(' < ')}`;
      return [
        ...found,
        `${name(view)} cannot be pressed for ${target ? name(target) : 'a view that cuts it'}`,
      ];
    });
  return look(layers, screen);
}
