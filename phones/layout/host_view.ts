import { StyleSheet } from 'react-native';

export interface Box {
  x: number;
  y: number;
  width: number;
  height: number;
}

export type Style = Record<string, unknown>;

interface Fiber {
  tag: number;
  type: { name?: string } | string | null;
  return: Fiber | null;
  child: Fiber | null;
  stateNode: unknown;
}

interface Source {
  uri?: string;
  width?: number;
  height?: number;
}

interface HostText {
  tag: 'TEXT';
  text: string;
}

/** A mounted view, as react-test-renderer represents it. */
export interface HostView {
  tag: 'INSTANCE';
  type: string;
  props: {
    style?: object;
    source?: Source | Source[];
    width?: number;
    height?: number;
    horizontal?: boolean;
    multiline?: boolean;
    numberOfLines?: number;
    value?: string;
    defaultValue?: string;
    placeholder?: string;
    contentContainerStyle?: object;
    /** Where the Jest mock of reanimated keeps animated styles. */
    jestAnimatedStyle?: { value?: object };
    onLayout?: (event: object) => void;
    onLoad?: (event: object) => void;
    onContentSizeChange?: (width: number, height: number) => void;
  };
  isHidden: boolean;
  children: (HostView | HostText)[];
  internalInstanceHandle: Fiber;
  rootContainerInstance: Container;
}

/** The root of a rendered tree. */
export interface Container {
  children: (HostView | HostText)[];
}

export const isView = (it: HostView | HostText): it is HostView => it.tag === 'INSTANCE';
export const isText = ({ type }: HostView) => /^(RCT|NativeSelectable)?(Virtual)?Text$/.test(type);
export const isInput = ({ type }: HostView) => /TextInput/.test(type);
export const isScroll = ({ type }: HostView) => type === 'RCTScrollView';
/** The refresh control takes no space, since it lies behind the list. */
export const isRefreshControl = ({ type }: HostView) => type === 'RCTRefreshControl';
/** Views whose children are not laid out. */
export const isLeaf = (it: HostView) => isText(it) || isInput(it) || /^RNSVG|^Image$/.test(it.type);

export const sourceOf = ({ props }: HostView) => [props.source].flat()[0];

export const ownStyleOf = ({ props }: HostView): Style => ({
  ...StyleSheet.flatten(props.style),
  ...props.jestAnimatedStyle?.value,
});

const HOST = 5;

/** The native view of a component, given as a `ref` or as a test instance. */
export function hostOf(component: unknown): HostView | undefined {
  const { _reactInternals, _fiber } = component as { _reactInternals?: Fiber; _fiber?: Fiber };
  let fiber = _reactInternals ?? _fiber ?? null;
  while (fiber && fiber.tag !== HOST) fiber = fiber.child;
  return fiber?.stateNode as HostView | undefined;
}

/** The names of the app's components that contain a view, the innermost first. */
export function componentsAround(view: HostView): string[] {
  const names = [];
  for (let fiber = view.internalInstanceHandle.return; fiber; fiber = fiber.return) {
    const name = typeof fiber.type === 'function' && (fiber.type as { name: string }).name;
    if (name && !/^(Component|View|Text|Image|Pressable|ScrollView.*|.*Context.*)$/.test(name))
      names.push(name);
  }
  return names;
}
