// Measures mounted views, and fires their layout events.
import { Dimensions } from 'react-native';
import type { ReactTestRenderer } from 'react-test-renderer';

import { type Box, type Container, hostOf, type HostView } from './host_view';
import { PhoneLayout } from './phone_layout';

const layouts = new WeakMap<Container, PhoneLayout>();

function layoutIn(container: Container) {
  let layout = layouts.get(container);
  if (!layout) layouts.set(container, (layout = new PhoneLayout(container, Dimensions.get('window'))));
  layout.update();
  return layout;
}

/** The current layout of the tree that contains a view. */
export const layoutAround = (view: HostView) => layoutIn(view.rootContainerInstance);

/** Lays out the mounted views and fires their events. Returns false if there was nothing new to report. */
export function layOut({ root }: ReactTestRenderer) {
  const view = hostOf(root);
  return !!view && layoutAround(view).report();
}

/** The position and size of a view in the window. */
export function boxOf(component: unknown): Box {
  const view = hostOf(component);
  return (view && layoutAround(view).boxOf(view)) ?? { x: 0, y: 0, width: 0, height: 0 };
}
