import { createContext, useContext } from 'react';
import { Platform, type ScrollView } from 'react-native';
import type { NativeGesture } from 'react-native-gesture-handler';
import { type AnimatedRef, makeMutable, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { lookAgain } from '@/exposure/exposure_detector_controller';
import { w } from '@/platform/screen';

import type { RefreshController } from '../../view_model/refresh_controller';
import { listGesture } from '../list_gesture';
import { RefreshFlow } from './refresh_flow';

/** Of the highest footer, in the design frame. */
export const FOOTER = 60;
/** Whoever is nearer to the end stands there. */
const AT_END = 15;

/** Where the start of the list lies. */
export type ListStart = 'top' | 'bottom' | 'left';

interface ListMeasures {
  offset: number;
  content: number;
  viewport: number;
}

const UNKNOWN: ListMeasures = { offset: 0, content: 0, viewport: 0 };

/** What the parts of one refreshing list share. */
export class Refresher {
  /** How far the list is pulled beyond its start; below 0 beyond its end. */
  readonly pull = makeMutable(0);
  /** The header has been let go far enough out, and a refresh is about to start. */
  readonly isReady = makeMutable(false);
  /** The list's measures for the gesture, which does not run where the others do. */
  readonly sharedMeasures = makeMutable(UNKNOWN);
  readonly scrolling: NativeGesture;
  readonly flow: RefreshFlow;

  private measures = UNKNOWN;

  constructor(
    readonly controller: RefreshController,
    readonly start: ListStart,
    readonly list: AnimatedRef<ScrollView>,
  ) {
    // On Android a list around a strip would take over from it as soon as the finger strays.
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

  /** Takes in what has changed about the list. */
  measure(change: Partial<ListMeasures>) {
    const { measures, distanceToEnd } = this;
    this.measures = { ...measures, ...change };
    this.sharedMeasures.set(this.measures);
    lookAgain();
    if (this.measures.offset > measures.offset) this.flow.scrolled(this.distanceToEnd);
    // Whoever stands at the end sees the footer come. Nobody else is moved, nor by the rows of a further page, also when
    // the next one is asked for before they have been measured.
    const growth = this.measures.content - measures.content;
    // A list that has been loaded anew may stand beyond its new end, where there is nothing to see. Android brings back
    // only those in sight (ReactScrollView.java, onLayoutChange).
    const beyond = Math.min(-this.distanceToEnd, this.measures.offset);
    if (growth < -w(FOOTER) && beyond > 0) {
      this.scrollBy(-beyond);
      this.flow.scrolled(0);
    }
    const isFooter = growth > 0 && growth < w(FOOTER) + 1 && this.controller.loadStatus === 'loading';
    // Android's own `scrollToEnd` aims a screen too far, and would run on into rows that come meanwhile.
    if (isFooter && distanceToEnd <= AT_END) this.scrollBy(this.distanceToEnd, { animated: true });
  }
}

export const RefresherContext = createContext<Refresher | null>(null);

export function useRefresher(): Refresher {
  const refresher = useContext(RefresherContext);
  if (!refresher) throw new Error('This view belongs into a SmartRefresher');
  return refresher;
}
