export class ToastUtil {
  static show(_text: string) {}
  static showPositiveToast(_text: string) {}
  static showNegativeToast(_text: string) {}
}
