import { ChangeNotifier } from '@/platform/emitter';

interface Box {
  x: number;
  y: number;
  width: number;
  height: number;
}

/** Position of the call's floating window, so that the floating live video can avoid it. */
class CallWindow extends ChangeNotifier {
  /** Null while the window is closed. */
  box: Box | null = null;

  /** Returns a function that removes the box again. */
  setBox(box: Box) {
    this.box = box;
    this.notifyListeners();
    return () => {
      if (this.box !== box) return;
      this.box = null;
      this.notifyListeners();
    };
  }
}

export const callWindow = new CallWindow();
