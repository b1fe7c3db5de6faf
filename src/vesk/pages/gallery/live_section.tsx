/*
 * Shows the floating window of a live room and a designer's product, both fed with fixed data. The
 * data is parsed once, when the module loads, through the same `fromJson` methods that turn JSON
 * into entities, and is then reused by each press and draw. The window is opened by a call to
 * HomeDragOverlay and is not part of the sample's own tree.
 */
import { Pressable, Text, View } from 'react-native';

import { w } from '@/platform/screen';
import { RollLiveItem, RollLiveOnePageResEntity } from '@/vesk_im/entity/live/roll_live_entity';

import { DesignInfo } from '../../entity/home/design_info';
import { AppTheme } from '../../res/theme/app_theme';
import { DesignItem } from '../home/design_home/design_item';
import { HomeDragOverlay } from '../home/live/home_drag_overlay';
import type { GallerySection } from './gallery_section';

/** The sandbox's first live room. */
const item = RollLiveItem.fromJson({
  mediaType: 1,
  roomLiveMediaVO: { id: 7001, liveId: 66001, roomId: 88001 },
});

/**
 * The page's list is made from `item` itself, so the room shown is also found in the list. In the
 * same way, `currentType` is a member of `typeList`.
 */
const showWindow = (isPagePushShow: boolean) =>
  HomeDragOverlay.show({
    item,
    onePageData: RollLiveOnePageResEntity.fromJson({
      page: 1,
      rows: 10,
      totalPage: 1,
      list: [item.toJson()],
    }),
    groupId: 'group88001',
    currentType: 0,
    typeList: [0],
    routeName: '/root',
    isPagePushShow,
  });

/**
 * Button labels mapped to `isPagePushShow`, the one argument in which the two windows differ.
 */
const WINDOWS = { 离开直播间: false, 打开了别的页面: true };

const product = DesignInfo.fromJson({ id: 1, name: '奶油风三居室全案设计', price: 12345, unitName: '套' });

/** Views that belong to live rooms. */
export const liveSection: GallerySection = {
  title: 'Live rooms',
  samples: [
    {
      title: 'Floating window',
      build: () => (
        <View style={{ flexDirection: 'row', gap: w(16) }}>
          {Object.entries(WINDOWS).map(([name, isPagePushShow]) => (
            <Pressable key={name} accessibilityRole="button" onPress={() => showWindow(isPagePushShow)}>
              <Text style={AppTheme.theme16}>{name}</Text>
            </Pressable>
          ))}
        </View>
      ),
    },
    {
      title: 'Product of a designer',
      // Half of 375, so the product is drawn as wide as one column of two.
      build: () => (
        <View style={{ width: w(187.5) }}>
          <DesignItem index={0} info={product} onTap={() => {}} />
        </View>
      ),
    },
  ],
};
