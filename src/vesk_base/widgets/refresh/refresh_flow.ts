import type { Unsubscribe } from '@/platform/emitter';
import { LogUtil } from '@/platform/log_util';

import type { LoadStatus, RefreshController, RefreshStatus } from '../../view_model/refresh_controller';

/** How far the header reaches out while a refresh runs. */
export const HEADER_EXTENT = 60;
/** How far it has to be pulled for one. */
const REFRESH_DISTANCE = 80;
const LOAD_DISTANCE = 50;

/** How long the drop draws back before a refresh starts. */
export const READY_TIME = 400;
const RESULT_TIME = 600;
export const MOVE_TIME = 250;

/** Moves the header; a positive `pull` is the part of it that shows, a negative one that of the footer. */
interface PullMotion {
  moveTo(pull: number, duration: number, onEnd?: () => void): void;
  /** The drop draws back: a refresh is about to start. */
  setReady(isReady: boolean): void;
}

interface RefreshTasks {
  onRefresh?: () => unknown;
  onLoading?: () => unknown;
  /** How near to its end the list loads by itself. */
  loadAhead: number;
}

/** Runs what the page gave. A promise that ends without a report ends the header or the footer as well. */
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

/** What follows from pulling and scrolling a list, and from the reports of its view model. */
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

  /** The finger has moved the list beyond one of its ends. */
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
