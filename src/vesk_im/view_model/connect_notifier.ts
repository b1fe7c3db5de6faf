import { ChangeNotifier } from '@/platform/emitter';

/** Whether the app can reach the message service. */
export class ConnectNotifier extends ChangeNotifier {
  static readonly instance = new ConnectNotifier();

  private value: boolean | null = null;

  /** Null until the first status is known. The app shows a warning only for `false`. */
  get isConnected() {
    return this.value;
  }

  set isConnected(isConnected: boolean | null) {
    this.value = isConnected;
    this.notifyListeners();
  }
}
