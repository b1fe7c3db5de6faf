import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedRef, useAnimatedScrollHandler, useSharedValue } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { scheduleOnRN } from 'react-native-worklets';

import { Emitter } from '@/platform/emitter';
import { w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';

import { ANCHOR_TABS_HEIGHT, AnchorTabs } from './anchor_tabs';
import { DesignerHomePageType, type DesignerHomeVM } from './designer_home_vm';
import { PAGE_GROUND, useHeaderLayout } from './header_layout';
import { HomeBar } from './home_bar';
import { HomeHeader } from './home_header';
import { HomeInformation } from './home_information';
import { ContentSection, EvaluationsSection, NoContent, ServicesSection } from './home_sections';
import { OfficialIntroduction } from './official_introduction';
import { Band } from './section_parts';

const { official, designer, worker, user } = DesignerHomePageType;
/** Index of the tabs among the children of the scroll view. */
const PINNED = [1];

interface Props {
  model: DesignerHomeVM;
  isShowSendMsg: boolean;
}

/** The scrolling content of a home page, and the fixed bar above it. */
export function HomeBody({ model, isShowSendMsg }: Props) {
  const { pageType, evaluations } = model;
  const { barHeight } = useHeaderLayout();
  const { bottom } = useSafeAreaInsets();
  const list = useAnimatedRef<Animated.ScrollView>();
  const start = useRef<View>(null);
  const sections = useRef<(View | null)[]>([]);
  const scrolled = useSharedValue(0);
  const [scroll] = useState(() => new Emitter());

  const tellScroll = () => scroll.emit();
  const onScroll = useAnimatedScrollHandler(({ contentOffset }) => {
    scrolled.set(contentOffset.y);
    scheduleOnRN(tellScroll);
  });

  const scrollToIndex = (index: number) => {
    const [section, page] = [sections.current[index], start.current];
    if (!section || !page) return;
    const place = section.getBoundingClientRect().top - page.getBoundingClientRect().top;
    list.current?.scrollTo({ y: place - barHeight - w(ANCHOR_TABS_HEIGHT) });
  };

  // The scroll view reaches behind the bar, which would hide its sticky tabs. So the tabs have a padding as high as the
  // bar, and the negative margin of the view before them hides that padding until the tabs stick.
  const hasTabs = pageType === designer;
  return (
    <>
      <Animated.ScrollView
        ref={list}
        testID="home page"
        stickyHeaderIndices={hasTabs ? PINNED : undefined}
        bounces={false}
        showsVerticalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={onScroll}
        style={styles.page}
        contentContainerStyle={{ paddingBottom: bottom }}
      >
        <View
          ref={start}
          collapsable={false}
          style={hasTabs && [styles.aboveTabs, { marginBottom: -barHeight }]}
        >
          <HomeHeader {...{ model, isShowSendMsg, scrolled }} />
          {pageType === official ? <OfficialIntroduction /> : <HomeInformation model={model} />}
          {pageType === user && <NoContent />}
          {(pageType === designer || pageType === worker) && <Band />}
        </View>
        {hasTabs && (
          <View style={{ paddingTop: barHeight }}>
            <AnchorTabs labels={['服务', '动态', `评价${evaluations.length || ''}`]} onTap={scrollToIndex} />
          </View>
        )}
        {hasTabs &&
          [
            <ServicesSection key="services" model={model} />,
            <ContentSection key="content" model={model} scroll={scroll} />,
            <EvaluationsSection key="evaluations" model={model} />,
          ].map((section, index) => (
            <View
              key={section.key}
              ref={view => void (sections.current[index] = view)}
              collapsable={false}
              style={styles.section}
            >
              {section}
              <Band />
            </View>
          ))}
        {pageType === worker && (
          <View style={styles.section}>
            <EvaluationsSection model={model} />
          </View>
        )}
      </Animated.ScrollView>
      <HomeBar model={model} scrolled={scrolled} />
    </>
  );
}

const styles = StyleSheet.create({
  page: { backgroundColor: PAGE_GROUND },
  section: { backgroundColor: AppColors.white },
  // Above the padding of the tabs: React Native gives sticky children a `zIndex` of 10 (`ScrollViewStickyHeader.js`).
  aboveTabs: { zIndex: 11, backgroundColor: PAGE_GROUND },
});
