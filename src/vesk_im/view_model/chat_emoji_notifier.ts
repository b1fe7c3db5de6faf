import { ChangeNotifier } from '@/platform/emitter';

/** Tells that the emoji of the input bar scroll. */
export class ChatEmojiNotifier extends ChangeNotifier {
  static readonly instance = new ChatEmojiNotifier();
}
