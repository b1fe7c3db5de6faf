// Finds the view that receives a touch, on Android, on iOS and in a browser.
import { Platform } from 'react-native';

import { type Box, componentsAround, type HostView, isLeaf, isScroll, isView, ownStyleOf } from './host_view';
import { layoutAround } from './measures';
import type { PhoneLayout } from './phone_layout';

interface Point {
  x: number;
  y: number;
}

/** A native view. `layers` are its children, the topmost first. */
interface Layer {
  view: HostView;
  box: Box;
  /** `hitSlop`: how far the touch area extends beyond the view. */
  slop: number;
  events: string;
  clips: boolean;
  layers: Layer[];
}

type Props = Record<string, unknown>;

const HANDLER = /^on(Click|Touch|Responder|StartShould|MoveShould|Pointer)/;

/**
 * Whether a view contains its children natively. React Native flattens the others and mounts their children beside
 * them: ViewShadowNode.cpp.
 */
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

/** Whether a view that React Native may flatten still gets a native view: if it draws something or has a `testID`. */
const isDrawn = (view: HostView) => {
  const { borderWidth, boxShadow } = ownStyleOf(view);
  return isColoured(view) || !!(borderWidth || boxShadow || (view.props as Props).testID);
};

type System = typeof Platform.OS;

/** The native views of a view, with their `zIndex`. */
function mount(
  view: HostView,
  layout: PhoneLayout,
  around: Point,
  system: System,
): { layer: Layer; level: number }[] {
  const box = layout.boxWithin(view, around);
  const style = ownStyleOf(view);
  const props: Props = { ...view.props };
  const isUnseen = system === 'ios' && Number(style.opacity ?? 1) < 0.01;
  const events = String(props.pointerEvents ?? style.pointerEvents ?? 'auto');
  if (!box || view.isHidden || isUnseen || style.display === 'none') return [];
  const clips = isScroll(view) || isLeaf(view) || /hidden|scroll/.test(String(style.overflow));
  const inside = isLeaf(view)
    ? []
    : view.children.filter(isView).flatMap(it => mount(it, layout, box, system));
  const slop = typeof props.hitSlop === 'number' ? props.hitSlop : 0;
  const layer: Layer = { view, box, slop, events, clips, layers: [] };
  const own = { layer, level: Number(style.zIndex ?? 0) };
  // In a browser every view contains its children.
  if (system !== 'web' && !holdsItsViews(view, layer)) return isDrawn(view) ? [own, ...inside] : inside;
  layer.layers = inside
    .sort((a, b) => a.level - b.level)
    .map(it => it.layer)
    .reverse();
  // Keeps only the visible page of a tab view. The pages' styles do not position them side by side, so here they would
  // overlap.
  if (view.type === 'RNCViewPager')
    layer.layers = layer.layers.reverse().slice(Number(props.initialPage)).slice(0, 1);
  return [own];
}

const isOn = ({ x, y }: Point, { box, slop }: Layer) =>
  x >= box.x - slop && x < box.x + box.width + slop && y >= box.y - slop && y < box.y + box.height + slop;

/** Hit testing as in TouchTargetHelper.kt and in `betterHitTest` of RCTViewComponentView.mm. */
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

/** Those of `gestures` that get a touch on Android: GestureHandlerOrchestrator.kt, traverseWithPointerEvents. */
function heard(point: Point, layers: Layer[], gestures: Set<HostView>): HostView[] | undefined {
  for (const layer of layers) {
    const { view, events, clips } = layer;
    if (events === 'none' || (clips && !isOn(point, layer))) continue;
    const within = events === 'box-only' ? undefined : heard(point, layer.layers, gestures);
    const isOwn = gestures.has(view) && isOn(point, layer) && (events !== 'box-none' || within);
    if (isOwn) return [...(within ?? []), view];
    // Views without a background colour let the touch through.
    if (within || (events !== 'box-none' && isColoured(view) && isOn(point, layer))) return within ?? [];
  }
  return undefined;
}

const layersOf = (top: HostView, system: System = Platform.OS) =>
  mount(top, layoutAround(top), { x: 0, y: 0 }, system).map(it => it.layer);

/** Those of `gestures`, the views with gesture handlers, that receive a touch at `point`. */
export const gesturesAt = (point: Point, top: HostView, gestures: Set<HostView>) =>
  heard(point, layersOf(top), gestures) ?? [];

/** Distance between the tested points. */
const GRID = 20;

/**
 * Finds places where a press hits another button than in a browser, where the app is developed. Areas that take presses
 * but are hidden from screen readers do not count as buttons.
 */
export function otherPresses(top: HostView, screen: Box): string[] {
  const buttons = new Map<HostView, HostView | undefined>();
  const note = (view: HostView, around?: HostView) => {
    const { onClick, accessible }: Props = { ...view.props };
    const button = onClick ? (accessible === false ? undefined : view) : around;
    buttons.set(view, button);
    view.children.filter(isView).forEach(it => note(it, button));
  };
  note(top);

  const systems = [layersOf(top), layersOf(top, 'web')];
  const found = new Set<string>();
  for (let x = GRID / 2; x < screen.width; x += GRID)
    for (let y = GRID / 2; y < screen.height; y += GRID) {
      const [pressed, wanted] = systems.map(it => {
        const target = touched({ x, y }, it);
        return target && buttons.get(target.view);
      });
      if (pressed !== wanted) found.add(`${nameOf(pressed)} is pressed in the place of ${nameOf(wanted)}`);
    }
  return [...found];
}

const nameOf = (view: HostView | undefined) =>
  view ? `${view.type} in ${componentsAround(view).slice(0, 4).join(' < ')}` : 'nothing';
