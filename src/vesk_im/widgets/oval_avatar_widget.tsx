import { ImAvatarWidget } from '@/vesk_base/widgets/pictures/im_avatars';

/** A user's picture in a square with round corners. */
export const OvalAvatarWidget = ({ size, imageUrl }: { size: number; imageUrl: string | null }) => (
  <ImAvatarWidget size={size} url={imageUrl ?? ''} />
);
