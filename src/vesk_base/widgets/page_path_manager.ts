import { ChangeNotifier } from '@/platform/emitter';

/** The class names of the open pages, from the first to the visible one. */
class PagePathManager extends ChangeNotifier {
  readonly names: string[] = [];

  pushRoute(name: string) {
    this.names.push(name);
    this.notifyListeners();
  }

  /** A page is visible again, so the pages above it have closed. */
  popNextRoute(name: string) {
    const index = this.names.indexOf(name);
    if (index >= 0) this.names.length = index + 1;
    this.notifyListeners();
  }
}

export const pathManager = new PagePathManager();
