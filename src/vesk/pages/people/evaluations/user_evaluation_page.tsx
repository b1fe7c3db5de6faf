import { FlatList, Text, View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { LoadedView } from '@/vesk_base/widgets/loaded_view';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';

import { AppTheme } from '../../../res/theme/app_theme';
import type { UserEvaluationArg } from '../routes';
import { UserEvaluationItem } from './user_evaluation_item';
import { UserEvaluationVM } from './user_evaluation_vm';

/** All customers' evaluations of a designer or a worker. */
export class UserEvaluationPage extends BaseScaffoldState<{ arg: UserEvaluationArg }> {
  private readonly model = new UserEvaluationVM(this.props.arg.braskId);

  override buildAppBar() {
    return <VeskAppBar title="用户评价" />;
  }

  override buildBody() {
    return (
      <LoadedView
        model={this.model}
        builder={({ data: evaluations }) => (
          <>
            <View style={styles.summary}>
              <Text style={AppTheme.black1115Med}>全部评价 ({evaluations?.length})</Text>
              <Text style={AppTheme.theme13Med}>综合好评率 {this.props.arg.praiseRate}</Text>
            </View>
            <FlatList
              windowSize={5}
              data={evaluations}
              keyExtractor={({ id }, index) => String(id ?? `at ${index}`)}
              showsVerticalScrollIndicator={false}
              contentContainerStyle={styles.list}
              renderItem={({ item }) => <UserEvaluationItem evaluation={item} />}
            />
          </>
        )}
      />
    );
  }
}

const styles = scaledStyles(() => ({
  summary: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    margin: w(20),
    marginBottom: w(16),
    paddingHorizontal: w(16),
    paddingVertical: w(10),
    borderWidth: 0.5,
    borderColor: '#E5E5E5',
    borderRadius: w(6),
    backgroundColor: AppColors.white,
    boxShadow: '0 0 10px #00000008',
  },
  list: { paddingHorizontal: w(20), paddingBottom: w(20) },
}));
