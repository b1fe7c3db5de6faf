import { SingleViewStateModel } from '@/vesk_base/view_model/single_view_state_model';

import { CommonConfigApi } from '../../../api/app/common_api';
import { QueryReportTokenApi } from '../../../api/services/delivery_apis';
import { Global } from '../../../config/global';

/** Loads the URL of a service's report. It contains a secret token, so it must never be logged. */
export class MyServiceDetailViewModel extends SingleViewStateModel<string> {
  constructor(readonly recordId: number) {
    super();
  }

  protected override async loadData() {
    const report = await this.answerOf(new QueryReportTokenApi(), { recordId: this.recordId });
    const page = report?.token && (await this.commonConfig())?.reportUrl;
    return page ? `${page}?token=${encodeURIComponent(report.token!)}` : null;
  }

  /** Loads the configuration if it is missing: at the first start, this page may open before it has been stored. */
  private async commonConfig() {
    return (
      Global.getCommonConfig() ?? (await this.answerOf(new CommonConfigApi(), { type: '1' }, { quiet: true }))
    );
  }
}
