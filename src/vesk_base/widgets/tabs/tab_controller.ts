import { Easing, makeMutable, withTiming } from 'react-native-reanimated';

import { clamp } from '@/platform/clamp';
import { ChangeNotifier } from '@/platform/emitter';

const DURATION = 300;

/** The old and the new tab during an animated change. At rest both are the selected tab. */
export interface TabChange {
  from: number;
  to: number;
}

/** The selected tab of a tab bar and its pages. Notifies its listeners when another tab is selected. */
export class TabController extends ChangeNotifier {
  /** The current position between the tabs. 1.5 is halfway from the second to the third tab. */
  readonly position;
  /** The old and the new tab of the running animation. A shared value, so that styles follow it without a render. */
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
    const { change } = this; // the worklet below cannot use `this`
    change.set({ from: this.#index, to: index });
    this.select(index);
    this.position.set(
      withTiming(index, { duration: DURATION, easing: Easing.ease }, isDone => {
        'worklet';
        if (isDone) change.set({ from: index, to: index });
      }),
    );
  }

  /** Sets the position while the user swipes the pages. */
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
