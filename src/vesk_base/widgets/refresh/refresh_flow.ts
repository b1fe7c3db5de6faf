import type { Unsubscribe } from '@/platform/emitter';
import { LogUtil } from '@/platform/log_util';

import type { LoadStatus, RefreshController, RefreshStatus } from '../../view_model/refresh_controller';

/** The visible height of the header during a refresh. */
export const HEADER_EXTENT = 60;
/** The distance of a pull that starts a refresh. */
const REFRESH_DISTANCE = 80;
const LOAD_DISTANCE = 50;

/** Milliseconds that the drop in the header takes to retract before the refresh starts. */
export const READY_TIME = 400;
const RESULT_TIME = 600;
export const MOVE_TIME = 250;

/** Moves the list. A positive `pull` is the visible part of the header, a negative one that of the footer. */
interface PullMotion {
  moveTo(pull: number, duration: number, onEnd?: () => void): void;
  /** A refresh is about to start, so the drop in the header has to retract. */
  setReady(isReady: boolean): void;
}

interface RefreshTasks {
  onRefresh?: () => unknown;
  onLoading?: () => unknown;
  /** The distance to the end at which the list loads more automatically. */
  loadAhead: number;
}

/**
 * Runs the page's `onRefresh` or `onLoading`. If it returns a promise, calls `onEnd` once that has settled. Otherwise
 * the page itself has to report the end to the `RefreshController`.
 */
function run(task: (() => unknown) | undefined, onEnd: (succeeded: boolean) => void) {
  const result = task ? task() : Promise.resolve();
  if (!(result instanceof Promise)) return;
  result.then(
    () => onEnd(true),
    error => {
      LogUtil.e(error);
      onEnd(false);
    },
  );
}

/** Decides when a list refreshes and loads more: after pulls, scrolling and changes of the `RefreshController`. */
export class RefreshFlow {
  private tasks: RefreshTasks = { loadAhead: 0 };
  private refreshStatus: RefreshStatus = 'idle';
  private loadStatus: LoadStatus = 'idle';
  private isReady = false;
  private timer?: ReturnType<typeof setTimeout>;

  constructor(
    private readonly controller: RefreshController,
    private readonly motion: PullMotion,
  ) {}

  setTasks(tasks: RefreshTasks) {
    this.tasks = tasks;
  }

  start(): Unsubscribe {
    const stop = this.controller.addListener(() => this.follow());
    this.follow();
    return () => {
      stop();
      clearTimeout(this.timer);
    };
  }

  /** The user has pulled the list beyond one of its ends. */
  pulled(pull: number) {
    const { controller } = this;
    if (!this.isReady && ['idle', 'canRefresh'].includes(controller.refreshStatus))
      controller.refreshStatus = pull >= REFRESH_DISTANCE ? 'canRefresh' : 'idle';
    if (pull <= -LOAD_DISTANCE && ['idle', 'failed'].includes(controller.loadStatus))
      controller.loadStatus = 'canLoading';
    else if (pull > -LOAD_DISTANCE && controller.loadStatus === 'canLoading') controller.loadStatus = 'idle';
  }

  released(pull: number) {
    const { controller, motion } = this;
    if (this.isReady) return;
    if (controller.refreshStatus === 'canRefresh') {
      this.isReady = true;
      motion.setReady(true);
      motion.moveTo(HEADER_EXTENT, READY_TIME, () => controller.requestRefresh());
      return;
    }
    const staysOpen = controller.refreshStatus !== 'idle' && pull > HEADER_EXTENT / 2;
    motion.moveTo(staysOpen ? HEADER_EXTENT : 0, MOVE_TIME);
    if (controller.loadStatus === 'canLoading') controller.requestLoading();
  }

  /** The list has moved towards its end. */
  scrolled(distanceToEnd: number) {
    if (
      this.tasks.onLoading &&
      this.controller.loadStatus === 'idle' &&
      distanceToEnd <= this.tasks.loadAhead
    )
      this.controller.requestLoading();
  }

  private follow() {
    const { controller } = this;
    if (controller.refreshStatus !== this.refreshStatus) {
      this.refreshStatus = controller.refreshStatus;
      this.enterRefresh(this.refreshStatus);
    }
    if (controller.loadStatus !== this.loadStatus) {
      this.loadStatus = controller.loadStatus;
      if (this.loadStatus === 'loading') this.load();
    }
  }

  private enterRefresh(status: RefreshStatus) {
    const { controller, motion } = this;
    clearTimeout(this.timer);
    if (status === 'refreshing') {
      motion.moveTo(HEADER_EXTENT, MOVE_TIME);
      run(this.tasks.onRefresh, succeeded =>
        succeeded ? controller.refreshCompleted() : controller.refreshFailed(),
      );
    } else if (status === 'completed' || status === 'failed') {
      this.timer = setTimeout(
        () => motion.moveTo(0, MOVE_TIME, () => (controller.refreshStatus = 'idle')),
        RESULT_TIME,
      );
    } else if (status === 'idle') {
      this.isReady = false;
      motion.setReady(false);
    }
  }

  private load() {
    const { controller } = this;
    run(this.tasks.onLoading, succeeded => {
      if (controller.loadStatus !== 'loading') return;
      if (succeeded) controller.loadComplete();
      else controller.loadFailed();
    });
  }
}
