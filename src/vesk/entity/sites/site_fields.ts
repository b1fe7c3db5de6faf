// What the list of sites and a site's own page both get to know.
import { int, text } from '@/vesk_base/entity/record';

export const CAMERA_FIELDS = {
  equipmentId: int,
  lastPhoto: text,
  liveToken: text,
  liveUrl: text,
  status: int,
  thumbnail: text,
};
