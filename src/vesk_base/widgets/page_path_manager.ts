import { ChangeNotifier } from '@/platform/emitter';

/** The class names of the pages on the way to the one that shows, oldest first. */
class PagePathManager extends ChangeNotifier {
  readonly names: string[] = [];

  pushRoute(name: string) {
    this.names.push(name);
    this.notifyListeners();
  }

  /** A page shows again: what came after it is gone. */
  popNextRoute(name: string) {
    const index = this.names.indexOf(name);
    if (index >= 0) this.names.length = index + 1;
    this.notifyListeners();
  }
}

export const pathManager = new PagePathManager();
