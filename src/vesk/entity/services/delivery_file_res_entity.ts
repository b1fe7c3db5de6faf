import { bool, int, record, text } from '@/vesk_base/entity/record';

/** A file that a service has delivered. */
export class DeliveryFileResEntity extends record({
  /** For a panorama: the web page that shows it. */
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
