import { FlashList } from '@shopify/flash-list';
import { type ReactNode, useCallback, useEffect, useMemo, useState } from 'react';
import { FlatList, Pressable, ScrollView, Text, View } from 'react-native';

import { ExposureDetector } from '@/exposure/exposure_detector';
import { ChangeNotifier } from '@/platform/emitter';
import { sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { R } from '@/vesk_base/res/r';
import { RefreshController } from '@/vesk_base/view_model/refresh_controller';
import { SvgaLoop } from '@/vesk_base/widgets/pictures/svga_view';
import { useSelector } from '@/vesk_base/widgets/provider_widget';
import { SmartRefresher } from '@/vesk_base/widgets/refresh/smart_refresher';
import { VeskSmartRefresher } from '@/vesk_base/widgets/refresh/vesk_smart_refresher';

import {
  CollapsingAppBar,
  FlexibleHeaderBackground,
} from '../../widgets/collapsing_app_bar/collapsing_app_bar';
import type { GallerySection } from './gallery_section';

type Outcome = 'more' | 'no more' | 'failure';

const DEMOS: Record<string, () => ReactNode> = {
  rows: () => <Rows count={1000} />,
  short: () => <Rows count={4} />,
  cards: () => <Cards />,
  chat: () => <Chat />,
  animations: () => <Animations />,
  bar: () => <Bar />,
};

const Choice = <T extends string>(props: { of: T[]; value: T; onChange: (value: T) => void }) => (
  <View style={{ flexDirection: 'row', flexWrap: 'wrap', padding: w(6), gap: w(6) }}>
    {props.of.map(it => (
      <Pressable
        key={it}
        accessibilityRole="button"
        style={{
          padding: w(6),
          borderRadius: w(6),
          backgroundColor: it === props.value ? AppColors.theme : AppColors.greyEE,
        }}
        onPress={() => props.onChange(it)}
      >
        <Text style={{ fontSize: sp(12), color: it === props.value ? AppColors.white : AppColors.grey33 }}>
          {it}
        </Text>
      </Pressable>
    ))}
  </View>
);

function RefreshPage() {
  const [demo, setDemo] = useState('rows');
  return (
    <View style={{ flex: 1 }}>
      <Choice of={Object.keys(DEMOS)} value={demo} onChange={setDemo} />
      <View key={demo} style={{ flex: 1 }}>
        {DEMOS[demo]?.()}
      </View>
    </View>
  );
}

/** A list whose requests take a while and end with the chosen outcome. */
function useDemoList(start: number, onRefreshed?: () => void) {
  const [controller] = useState(() => new RefreshController());
  const [outcome, setOutcome] = useState<Outcome>('more');
  const [count, setCount] = useState(start);
  const rows = useMemo(() => Array.from({ length: count }, (_, index) => index), [count]);
  useEffect(() => () => controller.dispose(), [controller]);

  const onRefresh = () =>
    setTimeout(() => {
      if (outcome === 'failure') return controller.refreshFailed();
      setCount(start);
      onRefreshed?.();
      controller.refreshCompleted();
      controller.resetNoData();
    }, 1500);
  const onLoading = () =>
    setTimeout(() => {
      if (outcome === 'failure') return controller.loadFailed();
      setCount(it => it + 10);
      if (outcome === 'more') controller.loadComplete();
      else controller.loadNoData();
    }, 1500);
  return {
    outcome,
    setOutcome,
    rows,
    refresher: { controller, onRefresh: () => void onRefresh(), onLoading: () => void onLoading() },
  };
}

/** Counts events without redrawing the list. */
class Tally extends ChangeNotifier {
  private readonly counts = { seen: 0, pressed: 0, refreshed: 0 };

  add(what: keyof Tally['counts']) {
    this.counts[what]++;
    this.notifyListeners();
  }

  override toString() {
    return Object.entries(this.counts)
      .map(([what, count]) => `${count} ${what}`)
      .join(', ');
  }
}

const TallyText = ({ tally }: { tally: Tally }) => (
  <Text style={{ padding: w(6), fontSize: sp(12) }}>{useSelector(tally, String)}</Text>
);

function Rows({ count }: { count: number }) {
  const [tally] = useState(() => new Tally());
  const { outcome, setOutcome, rows, refresher } = useDemoList(count, () => tally.add('refreshed'));
  const renderItem = useCallback(
    ({ item }: { item: number }) => (
      <ExposureDetector exposureKey={`row ${item}`} onExposure={() => tally.add('seen')}>
        <Pressable
          accessibilityRole="button"
          testID="row"
          style={{ height: w(60), paddingHorizontal: w(16), justifyContent: 'center' }}
          onPress={() => tally.add('pressed')}
        >
          <Text style={{ fontSize: sp(16) }}>{`Row ${item}`}</Text>
        </Pressable>
      </ExposureDetector>
    ),
    [tally],
  );
  return (
    <>
      <Choice of={['more', 'no more', 'failure']} value={outcome} onChange={setOutcome} />
      <TallyText tally={tally} />
      <SmartRefresher {...refresher}>
        <FlashList data={rows} keyExtractor={String} renderItem={renderItem} />
      </SmartRefresher>
    </>
  );
}

function Cards() {
  const { outcome, setOutcome, rows, refresher } = useDemoList(8);
  return (
    <>
      <Choice of={['more', 'no more', 'failure']} value={outcome} onChange={setOutcome} />
      <SmartRefresher {...refresher} footer={VeskSmartRefresher.loadWidget({ loadStyle: 'showAlways' })}>
        <ScrollView horizontal>
          {rows.map(it => (
            <View
              key={it}
              style={{
                width: w(110),
                height: w(150),
                margin: w(6),
                padding: w(12),
                backgroundColor: '#E8F7F7',
              }}
            >
              <Text style={{ fontSize: sp(14) }}>{`Card ${it}`}</Text>
            </View>
          ))}
        </ScrollView>
      </SmartRefresher>
    </>
  );
}

function Chat() {
  const { rows, refresher } = useDemoList(20);
  return (
    <SmartRefresher {...refresher}>
      <FlatList
        inverted
        scrollsToTop={false}
        data={rows}
        keyExtractor={String}
        renderItem={({ item }) => (
          <Text style={{ padding: w(16), fontSize: sp(16) }}>{`Message ${item}`}</Text>
        )}
      />
    </SmartRefresher>
  );
}

function Bar() {
  const { rows, refresher } = useDemoList(30);
  return (
    <SmartRefresher {...refresher}>
      <CollapsingAppBar
        expandedHeight={w(275)}
        toolbarHeight={w(88)}
        customBgIcon={R.libAssetsIcAppBarBg}
        customWidget={<Text style={{ padding: w(8), fontSize: sp(18) }}>Collapsed</Text>}
        flexibleSpace={
          <FlexibleHeaderBackground
            collapseMode="parallax"
            background={
              <Text style={{ padding: w(100), fontSize: sp(24), color: AppColors.white }}>Expanded</Text>
            }
          />
        }
      >
        {rows.map(it => (
          <Text key={it} style={{ padding: w(16), fontSize: sp(16) }}>{`Row ${it}`}</Text>
        ))}
      </CollapsingAppBar>
    </SmartRefresher>
  );
}

const ANIMATIONS: [path: string, packageName: string | undefined, width: number, height: number][] = [
  ['assets/refresh/refresh_header_primary.svga', 'vesk_base', 40, 40],
  ['assets/refresh/refresh_header_white.svga', 'vesk_base', 40, 40],
  ['assets/video/video_loading.svga', 'vesk_base', 48, 48],
  ['assets/images/home/ic_home_liveing.svga', undefined, 16, 16],
  ['assets/images/home/live_list_like.svga', undefined, 36, 72],
  ['assets/live/live_loading_animation.svga', 'vesk_im', 24, 24],
  ['assets/live/ic_public_connect.svga', 'vesk_im', 100, 20],
  ['assets/im/ic_rtc_call_dynamic.svga', 'vesk_im', 20, 10],
];

const Animations = () => (
  <View style={{ flexDirection: 'row', flexWrap: 'wrap', backgroundColor: '#22333A' }}>
    {ANIMATIONS.map(([path, packageName, width, height]) => (
      <View key={path} style={{ width: '50%', padding: w(16), gap: w(6), alignItems: 'center' }}>
        <SvgaLoop path={path} package={packageName} width={width} height={height} />
        <Text style={{ fontSize: sp(10), color: AppColors.white }}>{path.split('/').at(-1)}</Text>
      </View>
    ))}
  </View>
);

export const refreshSection: GallerySection = { title: 'Refresh', samples: [], page: () => <RefreshPage /> };
