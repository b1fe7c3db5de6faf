import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import type { BasePageStatusFactory } from '@/vesk_base/factory/base_page_status_factory';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';

interface Bar {
  title?: string;
  /** Replaces the title while the phone is offline. */
  offlineTitle?: string;
  /** Replaces the default action of the back button. */
  onBack?: () => void;
}

/** Adds an app bar with a back button to all status views, for a page whose own bar is part of its content. */
export function underAppBar(
  views: BasePageStatusFactory,
  { title = '', offlineTitle = title, onBack }: Bar = {},
): BasePageStatusFactory {
  const under = (view: ReactNode, barTitle = title) => (
    <View style={styles.page}>
      <VeskAppBar title={barTitle} onBack={onBack} />
      {view}
    </View>
  );
  return {
    fetchBusyStatusWidget: () => under(views.fetchBusyStatusWidget()),
    fetchEmptyStatusWidget: () => under(views.fetchEmptyStatusWidget()),
    fetchErrorStatusWidget: () => under(views.fetchErrorStatusWidget()),
    fetchNetExceptionStatusWidget: () => under(views.fetchNetExceptionStatusWidget(), offlineTitle),
  };
}

const styles = StyleSheet.create({ page: { flex: 1 } });
