import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import type { BasePageStatusFactory } from '@/vesk_base/factory/base_page_status_factory';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';

/** A status view that takes the place of a whole page, bar included, still shows the way back. */
export const UnderAppBar = ({ title = '', children }: { title?: string; children: ReactNode }) => (
  <View style={styles.page}>
    <VeskAppBar title={title} />
    {children}
  </View>
);

/** All views of a factory under a bar, for a page whose own bar comes only with its content. */
export const underAppBar = (views: BasePageStatusFactory, title?: string): BasePageStatusFactory => {
  const under = (view: ReactNode) => <UnderAppBar title={title}>{view}</UnderAppBar>;
  return {
    fetchBusyStatusWidget: () => under(views.fetchBusyStatusWidget()),
    fetchEmptyStatusWidget: () => under(views.fetchEmptyStatusWidget()),
    fetchErrorStatusWidget: () => under(views.fetchErrorStatusWidget()),
    fetchNetExceptionStatusWidget: () => under(views.fetchNetExceptionStatusWidget()),
  };
};

const styles = StyleSheet.create({ page: { flex: 1 } });
