import { createContext, useContext } from 'react';
import { Platform, type ScrollView } from 'react-native';
import type { NativeGesture } from 'react-native-gesture-handler';
import { type AnimatedRef, makeMutable, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { measureAgain } from '@/exposure/exposure_detector_controller';
import { w } from '@/platform/screen';

import type { RefreshController } from '../../view_model/refresh_controller';
import { listGesture } from '../list_gesture';
import { RefreshFlow } from './refresh_flow';

/** The maximum height of a footer, in the design's units. */
export const FOOTER = 60;
/** A list with less than this distance to its end counts as being at the end. */
const AT_END = 15;

/** The edge where the list starts. */
export type ListStart = 'top' | 'bottom' | 'left';

interface ListMeasures {
  offset: number;
  content: number;
  viewport: number;
}

const UNKNOWN: ListMeasures = { offset: 0, content: 0, viewport: 0 };

/** The state that the parts of a `SmartRefresher` share. */
export class Refresher {
  /** The distance by which the list is pulled beyond its start, or if negative, beyond its end. */
  readonly pull = makeMutable(0);
  /** True if the user has released the list after a sufficient pull, so that a refresh is about to start. */
  readonly isReady = makeMutable(false);
  /** A copy of the measures for the gesture, which runs on the UI thread. */
  readonly sharedMeasures = makeMutable(UNKNOWN);
  readonly scrolling: NativeGesture;
  readonly flow: RefreshFlow;

  private measures = UNKNOWN;

  constructor(
    readonly controller: RefreshController,
    readonly start: ListStart,
    readonly list: AnimatedRef<ScrollView>,
  ) {
    // On Android, a vertical list around a horizontal one would otherwise take over a swipe that is not quite straight.
    this.scrolling = listGesture().disallowInterruption(Platform.OS === 'android' && this.isHorizontal);
    this.flow = new RefreshFlow(controller, {
      setReady: isReady => this.isReady.set(isReady),
      moveTo: (pull, duration, onEnd) =>
        this.pull.set(
          withTiming(pull, { duration }, () => {
            'worklet';
            if (onEnd) scheduleOnRN(onEnd);
          }),
        ),
    });
  }

  get isHorizontal() {
    return this.start === 'left';
  }

  get isAtStart() {
    return this.measures.offset < 1;
  }

  get distanceToEnd() {
    const { offset, content, viewport } = this.measures;
    return content - viewport - offset;
  }

  scrollBy(distance: number, { animated = false } = {}) {
    const offset = this.measures.offset + distance;
    this.list.current?.scrollTo({ [this.isHorizontal ? 'x' : 'y']: offset, animated });
  }

  /** Call this when the offset or a size of the list has changed. */
  measure(change: Partial<ListMeasures>) {
    const { measures, distanceToEnd } = this;
    this.measures = { ...measures, ...change };
    this.sharedMeasures.set(this.measures);
    measureAgain();
    if (this.measures.offset > measures.offset) this.flow.scrolled(this.distanceToEnd);
    const growth = this.measures.content - measures.content;
    // After a reload, the list may be scrolled beyond its new end, where it is empty. Android only corrects visible
    // lists (ReactScrollView.java, onLayoutChange).
    const beyond = Math.min(-this.distanceToEnd, this.measures.offset);
    if (growth < -w(FOOTER) && beyond > 0) {
      this.scrollBy(-beyond);
      this.flow.scrolled(0);
    }
    // The content has grown by the footer or by a new page. Only the size tells which: a new page may be measured after
    // the next load has already begun.
    const isFooter = growth > 0 && growth < w(FOOTER) + 1 && this.controller.loadStatus === 'loading';
    // Scrolls to the footer if the user is at the end. Not with `scrollToEnd`, which aims a screen too far on Android,
    // and would continue into rows that arrive meanwhile.
    if (isFooter && distanceToEnd <= AT_END) this.scrollBy(this.distanceToEnd, { animated: true });
  }
}

export const RefresherContext = createContext<Refresher | null>(null);

export function useRefresher(): Refresher {
  const refresher = useContext(RefresherContext);
  if (!refresher) throw new Error('useRefresher needs a SmartRefresher above this view');
  return refresher;
}
