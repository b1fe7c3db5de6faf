import { type ReactNode, useCallback, useEffect, useRef, useState } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';

import { ExposureArea } from '@/exposure/exposure_area';
import { ErrorBoundary } from '@/platform/view/error_boundary';
import { DefaultStatusPageError } from '@/vesk_base/factory/default_page_status_factory';

import { HomeFramePage } from '../home/home_frame_page';
import { NotBuiltView } from '@/vesk_base/router/not_built';
import { MineTab } from './mine_tab';

const PAGES = [() => <HomeFramePage />, () => <NotBuiltView title="消息" />, () => <MineTab />];

/** The pages of the tabs. One is made when its tab is first opened, and then stays as the user left it. */
export function TabPages({ index }: { index: number }) {
  const [opened, setOpened] = useState([index]);
  if (!opened.includes(index)) setOpened([...opened, index]);
  return PAGES.map(
    (build, it) =>
      opened.includes(it) && (
        <TabPage key={it} isShown={it === index}>
          {build()}
        </TabPage>
      ),
  );
}

function TabPage({ isShown, children }: { isShown: boolean; children: ReactNode }) {
  const shown = useRef(isShown);
  useEffect(() => void (shown.current = isShown), [isShown]);
  return (
    <View aria-hidden={!isShown} style={[StyleSheet.absoluteFill, !isShown && styles.hidden]}>
      <ErrorBoundary buildErrorView={retry => <DefaultStatusPageError onRetry={retry} />}>
        <ExposureArea isShown={useCallback(() => shown.current, [])}>{children}</ExposureArea>
      </ErrorBoundary>
    </View>
  );
}

const styles = StyleSheet.create({
  // Browsers need `visibility` too, or the keyboard reaches what nobody sees.
  hidden: { opacity: 0, pointerEvents: 'none', visibility: 'hidden' } as ViewStyle,
});
