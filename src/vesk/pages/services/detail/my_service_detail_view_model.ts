import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';

import { CommonConfigApi } from '../../../api/app/common_api';
import { QueryReportTokenApi } from '../../../api/services/delivery_apis';
import { Global } from '../../../config/global';

export class MyServiceDetailViewModel extends ViewStateModel {
  /** Null while there is no report to show. It holds a secret: never to be logged. */
  reportUrl: string | null = null;

  constructor(readonly recordId: number) {
    super();
  }

  async getReportToken() {
    const { result } = await this.ask(new QueryReportTokenApi(), { recordId: this.recordId });
    if (!result?.token) return;
    const page = (await this.commonConfig())?.reportUrl;
    if (page) this.reportUrl = `${page}?token=${encodeURIComponent(result.token)}`;
    this.notifyListeners();
  }

  /** On the app's first start this page may be open before the configuration has been stored. */
  private async commonConfig() {
    return (
      Global.getCommonConfig() ??
      (await this.ask(new CommonConfigApi(), { type: '1' }, { quiet: true })).result
    );
  }
}
