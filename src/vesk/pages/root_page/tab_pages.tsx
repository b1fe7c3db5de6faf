import { memo, type ReactNode, useCallback, useEffect, useRef, useState } from 'react';
import { StyleSheet, useWindowDimensions, View, type ViewStyle } from 'react-native';

import { ExposureArea } from '@/exposure/exposure_area';
import { ErrorBoundary } from '@/platform/view/error_boundary';
import { DefaultStatusPageError } from '@/vesk_base/factory/default_page_status_factory';
import { HiddenTabContext } from '@/vesk_base/widgets/scope';

import { isStaffApp } from '../../config/settings';
import { RootTab } from '../../view_model/root_view_model';
import { HomeFramePage } from '../home/home_frame_page';
import { MinePage } from '../mine/tab/mine_page';
import { MessagesTab } from './messages_tab';

const PAGES = [() => <HomeFramePage />, () => <MessagesTab />, () => <MinePage />];

/** Memoised, so that a tab change re-renders no page. A new window size does, since all sizes are computed from it. */
const Content = memo(({ tab }: { tab: number; width: number; height: number }) => PAGES[tab]!());

/**
 * The pages of the tabs. Each is mounted when its tab is first opened, and then stays mounted. Memoised, so that a new
 * number on a badge re-renders none of them.
 */
export const TabPages = memo(function TabPages({ index }: { index: number }) {
  const { width, height } = useWindowDimensions();
  // The staff's chat list computes the unread count and the waiting times, so it is mounted from the start.
  const [opened, setOpened] = useState(isStaffApp ? [index, RootTab.messages] : [index]);
  if (!opened.includes(index)) setOpened([...opened, index]);
  return PAGES.map(
    (_, it) =>
      opened.includes(it) && (
        <TabPage key={it} isShown={it === index}>
          <Content tab={it} {...{ width, height }} />
        </TabPage>
      ),
  );
});

function TabPage({ isShown, children }: { isShown: boolean; children: ReactNode }) {
  const shown = useRef(isShown);
  useEffect(() => void (shown.current = isShown), [isShown]);
  return (
    <View
      // Or Android would flatten this view while its opacity is 1, and re-attach all its children at each tab change.
      collapsable={false}
      aria-hidden={!isShown}
      style={[StyleSheet.absoluteFill, !isShown && styles.hidden]}
    >
      <ErrorBoundary buildErrorView={retry => <DefaultStatusPageError onRetry={retry} />}>
        <ExposureArea isShown={useCallback(() => shown.current, [])}>
          <HiddenTabContext value={!isShown}>{children}</HiddenTabContext>
        </ExposureArea>
      </ErrorBoundary>
    </View>
  );
}

const styles = StyleSheet.create({
  // Browsers need `visibility` too, or the Tab key would reach the hidden elements.
  hidden: { opacity: 0, pointerEvents: 'none', visibility: 'hidden' } as ViewStyle,
});
