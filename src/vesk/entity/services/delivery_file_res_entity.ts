import { bool, int, record, text } from '@/vesk_base/entity/record';

/** A file that a service has delivered. */
export class DeliveryFileResEntity extends record({
  /** A page that shows it, for panoramas. */
  accessUrl: text,
  companyId: int,
  createTime: int,
  fileFrom: int,
  fileName: text,
  fileType: int,
  fileUrl: text,
  id: int,
  readed: bool,
  recordId: int,
  userId: int,
}) {}
