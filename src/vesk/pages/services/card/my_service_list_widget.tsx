import { Text, View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';

import { R } from '../../../res/r';
import { AppTheme } from '../../../res/theme/app_theme';
import { Icon } from '../../../widgets/icon';
import type { MineServeBean } from '../mine_serve_bean';
import type { CardActions } from './card_actions';
import { MyServiceListItemWidget } from './my_service_list_item_widget';

interface Props {
  beans: MineServeBean[];
  actions: CardActions;
  /** Shown if there are no cards. */
  finishedServiceText?: string;
}

/** The cards of services without a scroll view, for a page that has one. */
export const MyServiceListWidget = ({ beans, actions, finishedServiceText = '您暂未购买服务~' }: Props) =>
  beans.length ? (
    <View style={styles.list}>
      {beans.map((bean, index) => (
        <MyServiceListItemWidget key={bean.entity.id ?? `at ${index}`} serveBean={bean} actions={actions} />
      ))}
    </View>
  ) : (
    <View style={styles.empty}>
      <Icon name={R.assetsImagesHomeNoServiceRecord} size={120} />
      <Text style={AppTheme.grey9913}>{finishedServiceText}</Text>
    </View>
  );

const styles = scaledStyles(() => ({
  list: { gap: w(12) },
  empty: {
    height: w(236),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: w(10),
    backgroundColor: AppColors.white,
  },
}));
