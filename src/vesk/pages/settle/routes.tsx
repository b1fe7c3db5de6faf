import { route } from '@/vesk_base/router/vesk_router';

import { NEW_APPLICATION } from '../../entity/settle/designer_apply_entities';
import { DesignerSettlePage } from './designer_settle_page';

interface DesignerSettlePageArg {
  applyId: number;
}

declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    '/designerSettlePage': { arg: DesignerSettlePageArg | null };
  }
}

export const settleRoutes = [
  route('/designerSettlePage', arg => <DesignerSettlePage applyId={arg?.applyId ?? NEW_APPLICATION} />),
];
