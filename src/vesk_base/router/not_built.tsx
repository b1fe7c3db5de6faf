/*
 * Fills the route table's entry for a page that does not exist yet with a screen that shows the
 * given title and a fixed hint. The path must already be declared in `Routes`.
 */
import { Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';

import { AppColors } from '../res/app_colors';
import { BaseScaffoldState } from '../widgets/base_scaffold_state';
import { VeskAppBar } from '../widgets/vesk_app_bar';
import type { RouteName, RouterDefine } from './vesk_router';

/** A route whose page is still to come. */
export const notBuilt = (path: RouteName, title: string): RouterDefine => ({
  path,
  // Ignores the route's argument. There is no `example` either, so `exampleOf` gives null for this
  // path.
  handler: () => <NotBuiltPage title={title} />,
});

class NotBuiltPage extends BaseScaffoldState<{ title: string }> {
  override buildAppBar() {
    return <VeskAppBar title={this.props.title} />;
  }
  override buildBody() {
    return <NotBuiltView title={this.props.title} />;
  }
}

/**
 * Has no app bar of its own, so it can also stand inside another page.
 */
export const NotBuiltView = ({ title }: { title: string }) => (
  <View style={styles.center}>
    <Text style={styles.title}>{title}</Text>
    <Text style={styles.hint}>敬请期待</Text>
  </View>
);

const styles = scaledStyles(() => ({
  center: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: w(8) },
  title: { fontSize: sp(18), color: AppColors.black11 },
  hint: { fontSize: sp(14), color: AppColors.grey99 },
}));
