import { FlashList } from '@shopify/flash-list';
import type { ComponentType, ReactElement } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import type { MessageEntity } from '@/easy_im/entity/message_entity';
import { inWindow, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { BottomInset } from '@/vesk_base/widgets/bottom_inset';
import { Spinner } from '@/vesk_base/widgets/loading/spinner';
import { LoadFooter } from '@/vesk_base/widgets/refresh/load_footer';
import { SmartRefresher } from '@/vesk_base/widgets/refresh/smart_refresher';

import { useToday } from '../../utils/use_today';
import { ExpandedViewport } from '../../widgets/expanded_viewport';
import type { NoticeHistoryViewModel } from './notice_history_view_model';
import type { NoticeListViewModel } from './notice_list_view_model';

/** Pixels before the oldest card at which the next page starts to load. */
const LOAD_DISTANCE = 150;
/** When a new card arrives, the list stays where it is if the user reads older ones, and follows at the bottom. */
const KEEP_PLACE = { minIndexForVisible: 0, autoscrollToTopThreshold: 40 };

export const keyOfMessage = ({ msgID }: MessageEntity, index: number) => msgID ?? String(index);

interface NoticeCardsProps<T> {
  model: NoticeListViewModel<T>;
  keyOf: (entry: T, index: number) => string;
  renderCard: (entry: T, index: number) => ReactElement;
  /** The list is inverted, so its top padding is the space below the newest card. */
  contentStyle: StyleProp<ViewStyle>;
}

/** Cards as in a chat: the newest at the bottom, older pages above. */
export const NoticeCards = <T,>({ model, keyOf, renderCard, contentStyle }: NoticeCardsProps<T>) => (
  <SmartRefresher
    controller={model.refreshController}
    onLoading={() => model.loadMore()}
    loadAhead={LOAD_DISTANCE}
    footer={<OlderCardsFooter />}
  >
    <ExpandedViewport
      inverted
      data={model.list}
      extraData={inWindow(`${model.refreshCount} ${useToday()}`)}
      keyExtractor={keyOf}
      renderItem={({ item, index }) => renderCard(item, index)}
      contentContainerStyle={contentStyle}
      ListHeaderComponent={BottomInset}
      maintainVisibleContentPosition={KEEP_PLACE}
      windowSize={7}
    />
  </SmartRefresher>
);

const OlderCardsFooter = () => (
  <LoadFooter loadStyle="showWhenLoading" extent={w(60)}>
    {status => (
      <View style={styles.footer}>
        {status === 'loading' && <Spinner size={20} color={AppColors.grey66} />}
      </View>
    )}
  </LoadFooter>
);

interface NoticeRowsProps {
  model: NoticeHistoryViewModel;
  Row: ComponentType<{ message: MessageEntity }>;
}

/** Rows with the newest at the top. */
export const NoticeRows = ({ model, Row }: NoticeRowsProps) => (
  <SmartRefresher reachesBottom controller={model.refreshController} onLoading={() => model.loadMore()}>
    <FlashList
      data={model.list}
      keyExtractor={keyOfMessage}
      renderItem={({ item }) => <Row message={item} />}
    />
  </SmartRefresher>
);

const styles = StyleSheet.create({ footer: { flex: 1, alignItems: 'center', justifyContent: 'center' } });
