import { Easing, makeMutable, withTiming } from 'react-native-reanimated';

import { clamp } from '@/platform/clamp';
import { ChangeNotifier } from '@/platform/emitter';

const DURATION = 300;

/** Where a running change of tabs comes from and leads to; at rest both are the selected tab. */
export interface TabChange {
  from: number;
  to: number;
}

/** The selected tab of a strip and its pages. Listeners hear when another tab is selected. */
export class TabController extends ChangeNotifier {
  /** The place between the tabs, frame by frame: 1.5 is halfway from the second to the third. */
  readonly position;
  /** The same for the views, which are not drawn anew for it. */
  readonly change;
  #index: number;

  constructor(
    readonly length: number,
    initialIndex = 0,
  ) {
    super();
    this.#index = initialIndex;
    this.position = makeMutable(initialIndex);
    this.change = makeMutable<TabChange>({ from: initialIndex, to: initialIndex });
  }

  get index() {
    return this.#index;
  }

  /** Selects a tab and moves there. */
  animateTo(index: number) {
    if (index === this.#index) return;
    const { change } = this; // `this` does not reach into the worklet below
    change.set({ from: this.#index, to: index });
    this.select(index);
    this.position.set(
      withTiming(index, { duration: DURATION, easing: Easing.ease }, isDone => {
        'worklet';
        if (isDone) change.set({ from: index, to: index });
      }),
    );
  }

  /** Follows pages that the user swipes. */
  follow(position: number) {
    const index = clamp(Math.round(position), 0, this.length - 1);
    this.change.set({ from: index, to: index });
    this.position.set(position);
    this.select(index);
  }

  private select(index: number) {
    if (index === this.#index) return;
    this.#index = index;
    this.notifyListeners();
  }
}
