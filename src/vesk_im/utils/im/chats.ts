import type { VeskIMApplication } from '../../vesk_im_application';

/** `VeskIMApplication.instance` for files that it imports itself (import cycle). Null until it is created. */
export const chats: { current: VeskIMApplication | null } = { current: null };
