import type { VeskIMApplication } from '../../vesk_im_application';

/** The user's chats, for the files beneath them; null before they are first looked at. */
export const chats: { current: VeskIMApplication | null } = { current: null };
