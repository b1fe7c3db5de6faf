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

/** A tab that comes or goes draws no page anew; a new size of the window does, since all sizes follow it. */
const Content = memo(({ tab }: { tab: number; width: number; height: number }) => PAGES[tab]!());

/**
 * The pages of the tabs. One is made when its tab is first opened, and then stays as the user left it. A new number
 * on a badge draws none of them anew.
 */
export const TabPages = memo(function TabPages({ index }: { index: number }) {
  const { width, height } = useWindowDimensions();
  // The staff's lists count the unread messages and the waiting times, so they work before anybody looks.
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
      // Without a view of its own while it shows, Android would take all that is in it out, and put it in again.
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
  // Browsers need `visibility` too, or the keyboard reaches what nobody sees.
  hidden: { opacity: 0, pointerEvents: 'none', visibility: 'hidden' } as ViewStyle,
});
