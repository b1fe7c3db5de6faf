import { route } from '@/vesk_base/router/vesk_router';

import type { SelectConstructionItemOrWorkerTypeArg } from '../../entity/assistant/worker_type_entities';
import { ChooseWorkerJobPage } from './chooser/choose_worker_job_page';
import { SmartImPage } from './smart_im_page';
import { WorkerInfoPage } from './worker_info_page';

declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    '/smartImConstruct': Plain;
    '/workerInfo': Plain;
    '/chooseWorkerJobPage': { arg: null; result: SelectConstructionItemOrWorkerTypeArg };
  }
}

export const assistantRoutes = [
  route('/smartImConstruct', () => <SmartImPage />),
  route('/workerInfo', () => <WorkerInfoPage />),
  route('/chooseWorkerJobPage', () => <ChooseWorkerJobPage />),
];
