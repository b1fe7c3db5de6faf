import { useCallback, useEffect, useState } from 'react';
import { StyleSheet, Text, View, type ViewStyle } from 'react-native';

import { ExposureArea } from '@/exposure/exposure_area';
import { measureAgain } from '@/exposure/exposure_detector_controller';
import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { BaseState } from '@/vesk_base/widgets/base_state';
import { TouchWidget } from '@/vesk_base/widgets/buttons/touch_widgets';
import { useSelector } from '@/vesk_base/widgets/provider_widget';
import { SideScrollView } from '@/vesk_base/widgets/side_scroll_view';
import { ScaledTabBar } from '@/vesk_base/widgets/tabs/scaled_tab_bar';
import { ServerUnderlineTabIndicator } from '@/vesk_base/widgets/tabs/server_underline_tab_indicator';
import { TabController } from '@/vesk_base/widgets/tabs/tab_controller';
import type { RollLiveItem, RollLiveOnePageResEntity } from '@/vesk_im/entity/live/roll_live_entity';

import { HomeAllRoomEntity, type HomeLiveTapEntity } from '../../../entity/home/home_entities';
import { R } from '../../../res/r';
import { AppTheme } from '../../../res/theme/app_theme';
import { Icon } from '../../../widgets/icon';
import { DataExposure, indexLocationClick, indexLocationPageView } from '../home_analytics';
import type { HomeFrameViewModel } from '../home_frame_view_model';
import { HomeLiveCard } from './home_live_card';
import { openLive } from './open_live';

/** Milliseconds until the preview may play: after a change of tabs, and after any other change of the feed. */
const PREVIEW_AFTER_TAP = 100;
const PREVIEW_AFTER_CHANGE = 200;

interface Props {
  model: HomeFrameViewModel;
  /** Returns false for a tap that follows another one on the page too quickly. */
  mayTap: () => boolean;
}

/** The live rooms and replays of the home page, in a tab for each kind. Renders nothing until they have loaded. */
export class HomeLiveArea extends BaseState<Props> {
  override get isPageObserver() {
    return false;
  }

  private readonly open = (
    item: RollLiveItem,
    index: number,
    tab: number,
    page: RollLiveOnePageResEntity,
  ) => {
    const { model } = this.props;
    const { liveTabTypes, homeLiveTapList } = model;
    void openLive({
      item,
      view: this,
      checkLiving: () => model.playLiveOrReply(item),
      feed: {
        index,
        onePageData: page,
        currentType: homeLiveTapList[tab]?.type ?? null,
        typeList: liveTabTypes,
      },
      onOpened: () => report(indexLocationClick, item, index, homeLiveTapList[tab]),
    });
  };

  override render() {
    const { model, mayTap } = this.props;
    const { homeLiveTapList: tabs, homeAllRoomEntity: rooms } = model;
    if (!tabs.length || !rooms) return null;
    return <LiveTabs key={tabs.length} {...{ model, mayTap, tabs, rooms }} onOpen={this.open} />;
  }
}

function report(
  send: typeof indexLocationClick,
  item: RollLiveItem,
  index: number,
  tab: HomeLiveTapEntity | undefined,
) {
  const { title = null, id = null } = item.media ?? {};
  send(item.isLive ? DataExposure.HomePlayLive : DataExposure.HomePlayBack, {
    businessType: item.isLive ? item.roomLiveMediaVO?.typeTag : item.roomVideoMediaVO?.typeName,
    homePageName: '最强装修主播区域',
    position: String(index),
    flowName: title,
    videoName: title,
    videoId: id === null ? null : String(id),
    liveList: tab?.name,
  });
}

/** Returns the rooms of a tab by its type. */
const pageOf = (rooms: HomeAllRoomEntity, type: number | null) =>
  ({
    [-2]: rooms.recommedList,
    0: rooms.designList,
    3: rooms.materialsList,
    2: rooms.constructionList,
  })[type ?? NaN] ?? null;

interface TabsProps extends Props {
  tabs: HomeLiveTapEntity[];
  rooms: HomeAllRoomEntity;
  onOpen: (item: RollLiveItem, index: number, tab: number, page: RollLiveOnePageResEntity) => void;
}

function LiveTabs({ model, mayTap, tabs, rooms, onOpen }: TabsProps) {
  const { liveTabIndex, previewEnabled } = model;
  const selected = useSelector(liveTabIndex, it => it.value);
  const [controller] = useState(() => new TabController(tabs.length, selected));
  const [opened, setOpened] = useState([selected]);
  if (!opened.includes(selected)) setOpened([...opened, selected]);

  // Follows `liveTabIndex`, which a refresh resets to the first tab.
  useEffect(() => controller.animateTo(selected), [controller, selected]);

  const beginsLive = HomeAllRoomEntity.checkListHasLiveMedia(
    pageOf(rooms, tabs[selected]?.type ?? null)?.list,
  );
  useEffect(() => {
    if (!beginsLive) return;
    let timer: ReturnType<typeof setTimeout>;
    const begin = () => {
      clearTimeout(timer);
      timer = setTimeout(() => (previewEnabled.value = true), PREVIEW_AFTER_CHANGE);
    };
    begin();
    // Loading a further page of cases stops the preview without rendering this component again, so start it from here.
    const stop = model.addListener(begin);
    return () => {
      clearTimeout(timer);
      stop();
    };
  }, [beginsLive, model, previewEnabled]);

  const select = (index: number) => {
    liveTabIndex.value = index;
    previewEnabled.value = false;
    setTimeout(() => (previewEnabled.value = true), PREVIEW_AFTER_TAP);
  };

  return (
    <View style={styles.area}>
      <View style={styles.head}>
        <ScaledTabBar
          controller={controller}
          labels={tabs.map(({ name }) => name ?? '')}
          labelStyle={{ fontSize: sp(16), color: AppColors.black11, fontWeight: FontWeightExt.medium }}
          unselectedLabelStyle={{ fontSize: sp(13), color: AppColors.grey66 }}
          labelPadding={styles.tab}
          indicator={<ServerUnderlineTabIndicator thickness={2} width={16} />}
          onTap={select}
          style={styles.tabs}
        />
        <TouchWidget borderRadius={w(11)} onTap={() => mayTap() && void NavigatorUtils.push('live/liveList')}>
          <View style={styles.more}>
            <Text style={AppTheme.grey6612}>更多</Text>
            <Icon name={R.assetsImagesHomeIcHomeMoreVideo} size={12} />
          </View>
        </TouchWidget>
      </View>
      <View style={styles.fill}>
        {tabs.map(
          (tab, index) =>
            opened.includes(index) && (
              <LiveStrip
                key={index}
                {...{ model, tab, index, onOpen }}
                isShown={index === selected}
                page={pageOf(rooms, tab.type)}
              />
            ),
        )}
      </View>
    </View>
  );
}

interface StripProps extends Pick<TabsProps, 'model' | 'onOpen'> {
  tab: HomeLiveTapEntity;
  index: number;
  isShown: boolean;
  page: RollLiveOnePageResEntity | null;
}

/** The cards of one tab. They stay mounted while another tab shows, to keep their scroll position. */
function LiveStrip({ model, onOpen, tab, index, isShown, page }: StripProps) {
  const { liveTabIndex, previewEnabled } = model;
  const isSelected = useCallback(() => liveTabIndex.value === index, [liveTabIndex, index]);
  return (
    <ExposureArea isShown={isSelected}>
      <SideScrollView
        onScroll={measureAgain}
        aria-hidden={!isShown}
        style={[StyleSheet.absoluteFill, !isShown && styles.hidden]}
        contentContainerStyle={styles.cards}
      >
        {page?.list?.map(
          (item, place) =>
            item.mediaType !== null && (
              <HomeLiveCard
                key={`${place} ${item.media?.id}`}
                item={item}
                preview={place === 0 && isShown ? previewEnabled : null}
                exposureKey={() => `最强装修主播区域${place}${model.exposureVersion}${index}`}
                onExposure={() => report(indexLocationPageView, item, place, tab)}
                onTap={() => onOpen(item, place, index, page)}
              />
            ),
        )}
      </SideScrollView>
    </ExposureArea>
  );
}

const styles = scaledStyles(() => ({
  area: { height: w(229) },
  head: { flexDirection: 'row', alignItems: 'center', gap: w(8), height: w(52), paddingRight: w(12) },
  // Makes room for the selected label, which is scaled up beyond its own box.
  tabs: { flexGrow: 1, flexBasis: 0, marginLeft: w(3) },
  tab: { height: w(36), paddingHorizontal: w(12) },
  cards: { gap: w(8), paddingHorizontal: w(12) },
  fill: { flex: 1 },
  more: {
    flexDirection: 'row',
    alignItems: 'center',
    height: w(22),
    paddingLeft: w(9),
    paddingRight: w(5),
    borderRadius: w(11),
    borderWidth: StyleSheet.hairlineWidth * 2,
    borderColor: '#D8DCDE',
  },
  hidden: { opacity: 0, pointerEvents: 'none', visibility: 'hidden' } as ViewStyle,
}));
