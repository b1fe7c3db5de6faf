/*
 * Supplies the app-wide settings as one flat object in which even flags and numeric values are
 * written as strings. The template's version and digest are read from the imported
 * `messageTemplate`, so neither has to be edited here when the template changes; its URL is fixed.
 */
import type { CommonConfigEntity } from '@/vesk/entity/app/common_config_entity';
import type { Json } from '@/vesk_base/entity/record';

import { messageTemplate } from './chat/message_template';

export const configSeed = (): Json<CommonConfigEntity> & { WorkerApplyH5JumpUrl: string } => ({
  servicePhone: '4008001234',
  appBindDeviceUrl: '{platform}static/device/bind.html',
  logoName: 'Terravo',
  unWorkTimeTip: '客服工作时间为 9:00 至 21:00',
  computerId: '2001',
  reportUrl: '{platform}static/report/index.html',
  explosiveProductIds: '12',
  findWorkerIndex: 'construction-service/index.html',
  buyFindWorker: 'construction-service/buy.html?skuId=71',
  WorkerApplyH5JumpUrl: '{platform}static/worker-apply/index.html',
  wechatSharingEnable: '1',
  messageTemplateVersion: String(messageTemplate.version),
  messageTemplateUrl: '{platform}templates/user_message_template.json',
  messageTemplateMd5: messageTemplate.digest,
});
