import { named, record, text } from '@/vesk_base/entity/record';

/** The platform's configuration for all its apps. */
export class CommonConfigEntity extends record({
  servicePhone: text,
  coursePic: text,
  courseDesc: text,
  courseUrl: text,
  appBindDeviceUrl: text,
  logoName: text,
  unWorkTimeTip: text,
  computerId: text,
  reportUrl: text,
  aiPlanUrl: text,
  deliverDesignIds: text,
  explosiveProductIds: text,
  singleHouseDesignIds: text,
  messageTemplateUrl: text,
  messageTemplateVersion: text,
  messageTemplateMd5: text,
  findWorkerIndex: text,
  buyFindWorker: text,
  workerApplyH5JumpUrl: named('WorkerApplyH5JumpUrl', text),
  wechatSharingEnable: text,
}) {}
