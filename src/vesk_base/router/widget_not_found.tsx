import { BaseScaffoldState } from '../widgets/base_scaffold_state';
import { StateLayout, StateType } from '../widgets/state_layout';
import { VeskAppBar } from '../widgets/vesk_app_bar';

/** Opens for route names that are not in the route table. */
export class WidgetNotFound extends BaseScaffoldState {
  override buildAppBar() {
    return <VeskAppBar title="页面不存在" />;
  }

  override buildBody() {
    return <StateLayout type={StateType.empty} hintText="页面不存在" />;
  }
}
