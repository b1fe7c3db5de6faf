import { StyleSheet, Text, View } from 'react-native';

import { w } from '@/platform/screen';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';

import { AppTheme } from '../../res/theme/app_theme';

/** Stands in the place of a page that is still to come. */
export class NotBuiltPage extends BaseScaffoldState<{ title: string }> {
  override buildAppBar() {
    return <VeskAppBar title={this.props.title} />;
  }
  override buildBody() {
    return <NotBuiltView title={this.props.title} />;
  }
}

export const NotBuiltView = ({ title }: { title: string }) => (
  <View style={[styles.center, { gap: w(8) }]}>
    <Text style={AppTheme.black1118Med}>{title}</Text>
    <Text style={AppTheme.grey9914}>敬请期待</Text>
  </View>
);

const styles = StyleSheet.create({ center: { flex: 1, alignItems: 'center', justifyContent: 'center' } });
