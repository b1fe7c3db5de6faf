import { ChangeNotifier } from '@/platform/emitter';

/** Whether the message service is reached, for the whole app. */
export class ConnectNotifier extends ChangeNotifier {
  static readonly instance = new ConnectNotifier();

  private value: boolean | null = null;

  /** Null before the first news; that counts as connected. */
  get isConnected() {
    return this.value;
  }

  set isConnected(isConnected: boolean | null) {
    this.value = isConnected;
    this.notifyListeners();
  }
}
