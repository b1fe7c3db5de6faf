import { int, record, text } from '@/vesk_base/entity/record';

/** A step that was taken for a service. */
export class ServiceRecordResEntity extends record({
  description: text,
  operateTime: int,
  operatorId: int,
  operatorName: text,
  operateTimeFormat: text,
}) {}

/** A video that was recorded for a service. */
export class VideoPlayBackResEntity extends record({
  serviceName: text,
  serviceTime: int,
  stageName: text,
  videoFileId: text,
  time: text,
  videoFileUrl: text,
  thumbnail: text,
  avatar: text,
}) {}
