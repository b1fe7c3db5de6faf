// Fields that the server returns both in the list of sites and for a single site.
import { int, text } from '@/vesk_base/entity/record';

export const CAMERA_FIELDS = {
  equipmentId: int,
  lastPhoto: text,
  liveToken: text,
  liveUrl: text,
  status: int,
  thumbnail: text,
};
