import { useState } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';

import { ErrorBoundary } from '@/platform/error_boundary';
import { DefaultStatusPageError } from '@/vesk_base/factory/default_page_status_factory';

import { NotBuiltView } from '../not_built/not_built_page';
import { MineTab } from './mine_tab';

const PAGES = [() => <NotBuiltView title="首页" />, () => <NotBuiltView title="消息" />, () => <MineTab />];

/** The pages of the tabs. One is made when its tab is first opened, and then stays as the user left it. */
export function TabPages({ index }: { index: number }) {
  const [opened, setOpened] = useState([index]);
  if (!opened.includes(index)) setOpened([...opened, index]);
  return PAGES.map(
    (build, it) =>
      opened.includes(it) && (
        <View
          key={it}
          aria-hidden={it !== index}
          style={[StyleSheet.absoluteFill, it !== index && styles.hidden]}
        >
          <ErrorBoundary buildErrorView={retry => <DefaultStatusPageError onRetry={retry} />}>
            {build()}
          </ErrorBoundary>
        </View>
      ),
  );
}

const styles = StyleSheet.create({
  // Browsers need `visibility` too, or the keyboard reaches what nobody sees.
  hidden: { opacity: 0, pointerEvents: 'none', visibility: 'hidden' } as ViewStyle,
});
