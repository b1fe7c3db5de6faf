/*
 * Runs the refresh flow with a real controller, mocked tasks and fake timers, so that each delay
 * can be checked to the millisecond. A stub stands in for the view: it records where the flow
 * moves the list and reports the end of the movement after its duration.
 */
import { RefreshController } from '../../view_model/refresh_controller';
import { RefreshFlow } from './refresh_flow';

let controller: RefreshController;
let flow: RefreshFlow;
let stop: () => void;
let pull: number;
const onRefresh = jest.fn();
const onLoading = jest.fn();

beforeEach(() => {
  jest.useFakeTimers();
  // Also removes the implementations that a test gave the tasks, so that they return undefined
  // again and a load or refresh lasts until the test ends it through the controller.
  jest.resetAllMocks();
  pull = 0;
  controller = new RefreshController();
  flow = new RefreshFlow(controller, {
    setReady: () => {},
    // `pull` jumps to its target at once, so the tests see where the list is heading, not its
    // position on the way.
    moveTo: (to, duration, onEnd) => {
      pull = to;
      setTimeout(() => onEnd?.(), duration);
    },
  });
  flow.setTasks({ onRefresh, onLoading, loadAhead: 15 });
  stop = flow.start();
});
afterEach(() => {
  stop();
  jest.useRealTimers();
});

/**
 * Reports a pull and its release in the order the gesture does. Positive distances pull at the
 * start, negative ones at the end.
 */
function letGoAt(distance: number) {
  flow.pulled(distance);
  flow.released(distance);
}

test('refreshes after the drop in the header has retracted, and shows the result for a moment', () => {
  letGoAt(90);
  jest.advanceTimersByTime(399);
  expect(onRefresh).not.toHaveBeenCalled();
  jest.advanceTimersByTime(1);
  expect(onRefresh).toHaveBeenCalledTimes(1);
  expect(pull).toBe(60);

  controller.refreshCompleted();
  // The result is still shown 599 ms after completion. By 899 ms, both the wait and the closing
  // movement are over.
  jest.advanceTimersByTime(599);
  expect([controller.refreshStatus, pull]).toEqual(['completed', 60]);
  jest.advanceTimersByTime(300);
  expect([controller.refreshStatus, pull]).toEqual(['idle', 0]);
});

// Together with the test above, this places the threshold for a refresh above 70 and at most at
// 90.
test('does not refresh after a short pull', () => {
  letGoAt(70);
  jest.runAllTimers();
  expect(onRefresh).not.toHaveBeenCalled();
  expect(pull).toBe(0);
});

test('ignores another pull during a refresh', () => {
  controller.requestRefresh();
  letGoAt(200);
  jest.runAllTimers();
  expect(onRefresh).toHaveBeenCalledTimes(1);
  expect([controller.refreshStatus, pull]).toEqual(['refreshing', 60]);
});

test.each([
  ['resolves', () => Promise.resolve(), 'completed', 'idle'],
  ['rejects', () => Promise.reject(new Error('lost')), 'failed', 'failed'],
])('ends the loading state when the promise of the task %s', async (_, task, refreshStatus, loadStatus) => {
  jest.spyOn(console, 'log').mockImplementation();
  onRefresh.mockImplementation(task);
  onLoading.mockImplementation(task);
  controller.requestRefresh();
  controller.requestLoading();
  // Advancing by 0 ms lets the promise callbacks run but leaves the refresh result on display,
  // hence 'completed' and not yet 'idle'.
  await jest.advanceTimersByTimeAsync(0);
  expect([controller.refreshStatus, controller.loadStatus]).toEqual([refreshStatus, loadStatus]);
});

describe('loading more', () => {
  // `loadAhead` is 15 and inclusive: 16 is too far away, 15 starts a load. The call with 3 is
  // ignored until that load completes.
  test('starts near the end, and only if no load is running', () => {
    flow.scrolled(16);
    expect(onLoading).not.toHaveBeenCalled();
    flow.scrolled(15);
    flow.scrolled(3);
    expect(onLoading).toHaveBeenCalledTimes(1);
    controller.loadComplete();
    flow.scrolled(3);
    expect(onLoading).toHaveBeenCalledTimes(2);
  });

  // The counts add up over the whole test, so the last 2 means that neither scrolling nor pulling
  // loaded again.
  test('needs a pull to retry after a failure, and never starts again after the last page', () => {
    controller.requestLoading();
    controller.loadFailed();
    flow.scrolled(0);
    expect(onLoading).toHaveBeenCalledTimes(1);
    letGoAt(-60);
    expect(onLoading).toHaveBeenCalledTimes(2);

    controller.loadNoData();
    flow.scrolled(0);
    letGoAt(-60);
    expect(onLoading).toHaveBeenCalledTimes(2);
  });
});
