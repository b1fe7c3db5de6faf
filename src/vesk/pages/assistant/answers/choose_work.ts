import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';

import type { SmartImVM } from '../smart_im_vm';

/** Lets the user pick a construction item or a worker type. Without a choice, the question stays open. */
export const chooseWork = (model: SmartImVM) =>
  NavigatorUtils.pushResult('/chooseWorkerJobPage', choice => model.addBuildContent(choice));
