import { Text } from 'react-native';

import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';

/** Stands in for the splash until that is built. */
export class StartPage extends BaseScaffoldState {
  override buildBody() {
    return <Text onPress={() => void NavigatorUtils.push('/_gallery')}>Gallery</Text>;
  }
}
