import { ChangeNotifier } from '../emitter';

/**
 * Another app that a view of this app fakes, for example for a payment. While it is in front, this app counts as in the
 * background.
 */
class FakeApp extends ChangeNotifier {
  isInFront = false;

  bringToFront(isInFront: boolean) {
    this.isInFront = isInFront;
    this.notifyListeners();
  }
}

export const fakeApp = new FakeApp();
