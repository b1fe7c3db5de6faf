import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';

import { QueryReportTokenApi } from '../../../api/services/delivery_apis';
import { Global } from '../../../config/global';

export class MyServiceDetailViewModel extends ViewStateModel {
  private token: string | null = null;

  constructor(readonly recordId: number) {
    super();
  }

  /** Null while there is no report to show. It holds a secret: never to be logged. */
  get reportUrl() {
    const page = Global.getCommonConfig()?.reportUrl;
    return page && this.token ? `${page}?token=${encodeURIComponent(this.token)}` : null;
  }

  async getReportToken() {
    const { result } = await this.ask(new QueryReportTokenApi(this.recordId));
    this.token = result?.token ?? null;
    this.notifyListeners();
  }
}
