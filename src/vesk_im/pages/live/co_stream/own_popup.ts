import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { VeskApplication } from '@/vesk_base/vesk_application';

/** Keeps hold of one dialog, sheet or menu, so that its opener can close it without closing any other route. */
export class OwnPopup {
  private takeBack: (() => void) | null = null;

  get isOpen() {
    return this.takeBack !== null;
  }

  /** `open` calls `showDialog` or the like. Resolves to null if the popup is closed by `close`, or is open already. */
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
