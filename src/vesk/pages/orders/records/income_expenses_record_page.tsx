import { ScrollView, Text, View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { LoadedView } from '@/vesk_base/widgets/loaded_view';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';

import type { IncomeEntity } from '../../../entity/orders/income_entity';
import { AppTheme } from '../../../res/theme/app_theme';
import type { OrderDetailArg } from '../routes';
import { OrderIncomeViewModel } from './order_income_view_model';

const OUT = { sign: '-', timeLabel: '付款时间：' };
const BACK = { sign: '+', timeLabel: '退款时间：' };

const KINDS = [
  { types: [1, 2, 7, 8, 12], title: '付款', ...OUT },
  { types: [3], title: '退款', ...BACK },
  { types: [5], title: '押金付款', ...OUT },
  { types: [6], title: '押金退款', ...BACK },
];

/** The payments and refunds of an order. */
export class IncomeExpensesRecordPage extends BaseScaffoldState<{ arg: OrderDetailArg }> {
  private readonly model = new OrderIncomeViewModel(this.props.arg.orderId);

  override get bgColor() {
    return AppColors.greyF7;
  }

  override buildAppBar() {
    return <VeskAppBar title="收支记录" />;
  }

  override buildBody() {
    return (
      <LoadedView
        model={this.model}
        builder={({ list }) => (
          <ScrollView contentContainerStyle={styles.list}>
            {list.map((record, index) => (
              <RecordCard key={index} record={record} />
            ))}
          </ScrollView>
        )}
      />
    );
  }
}

function RecordCard({ record }: { record: IncomeEntity }) {
  const kind = KINDS.find(it => it.types.includes(record.type ?? -1));
  return (
    <View style={styles.card}>
      {kind && (
        <View style={styles.title}>
          <Text style={AppTheme.black1113}>{kind.title}</Text>
          <Text style={styles.amount}>{`${kind.sign}￥${record.getAmount()}`}</Text>
        </View>
      )}
      <Text style={AppTheme.grey9911}>{(kind?.timeLabel ?? '') + record.getTime()}</Text>
      <Text style={styles.channel}>支付方式：{record.channelName}</Text>
      {!!record.reason && (
        <View style={styles.reason}>
          <Text style={AppTheme.grey9911}>
            说明：<Text style={AppTheme.black1113}>{record.reason}</Text>
          </Text>
        </View>
      )}
    </View>
  );
}

const styles = scaledStyles(() => ({
  list: { paddingBottom: w(100) },
  card: { marginTop: w(8), padding: w(16), backgroundColor: AppColors.white },
  title: { flexDirection: 'row', justifyContent: 'space-between', marginTop: w(5), marginBottom: w(8) },
  amount: { ...AppTheme.black1113, fontWeight: '700' },
  channel: { ...AppTheme.grey9911, marginTop: w(5) },
  reason: { marginTop: w(20), paddingTop: w(20), borderTopWidth: 1, borderTopColor: '#F2F2F2' },
}));
