import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { VeskApplication } from '@/vesk_base/vesk_application';

/** A dialog, sheet or menu that its opener can take back. It never closes any other route. */
export class OwnPopup {
  private takeBack: (() => void) | null = null;

  get isOpen() {
    return this.takeBack !== null;
  }

  /** `open` is a call of `showDialog` or its like. Answers null when it is taken back, or is open already. */
  async show<T>(open: () => Promise<T | null>): Promise<T | null> {
    if (this.isOpen) return null;
    const closed = open();
    const route = VeskApplication.routeObserver.top!;
    this.takeBack = () => NavigatorUtils.removeRoute(route);
    const result = await closed;
    this.takeBack = null;
    return result;
  }

  close() {
    this.takeBack?.();
  }
}
