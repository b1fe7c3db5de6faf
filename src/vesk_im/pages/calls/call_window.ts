import { ChangeNotifier } from '@/platform/emitter';

interface Box {
  x: number;
  y: number;
  width: number;
  height: number;
}

/** Where a call's small window stands, so that others can stand beside it. */
class CallWindow extends ChangeNotifier {
  /** Null while there is none. */
  box: Box | null = null;

  /** Answers what takes the box away. */
  stand(box: Box) {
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
