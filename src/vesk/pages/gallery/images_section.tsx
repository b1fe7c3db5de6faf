/*
 * Shows pictures and the small widgets around them: tints and fits, saving, toasts, touch
 * feedback, tabs, avatars, nine-cell grids, gaps and lines. Most samples are built inline from
 * constants, with generated pictures standing in for remote ones. Tabs is a component of its own
 * because it has to remember the selected page. The grid samples are derived from the values of
 * NineGridType, so their number follows that type.
 */
import { type ReactNode, useState } from 'react';
import { Pressable, Text, View } from 'react-native';
import { TabView } from 'react-native-tab-view';

import { screen, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { hGap, hLine, vGap, vLine } from '@/vesk_base/res/gaps';
import { R } from '@/vesk_base/res/r';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { NetworkImageUtil } from '@/vesk_base/utils/network_image';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import {
  ItemTapWidget,
  TouchBtnWidget,
  TouchIconWidget,
  TouchWidget,
} from '@/vesk_base/widgets/buttons/touch_widgets';
import { ImAvatarWidget, ImConversationAvatarWidget } from '@/vesk_base/widgets/pictures/im_avatars';
import { ImageLoadErrorWidget } from '@/vesk_base/widgets/pictures/image_placeholders';
import { NineGridType } from '@/vesk_base/widgets/pictures/nine_grid_layout';
import { NineGridView } from '@/vesk_base/widgets/pictures/nine_grid_view';
import { VeskCustomUnderlineTabIndicator, VeskTabBar } from '@/vesk_base/widgets/tabs/vesk_tab_bar';

import type { GallerySection } from './gallery_section';

/**
 * The asset names on this page come from the R of vesk_base, not from the app's own R, so the
 * widgets and loaders that take one are given this package too.
 */
const PACKAGE = 'vesk_base';
/**
 * Indexed by the cell of a grid. Nine colours cover the largest grid below, with indexes 0 to 8; a
 * tenth cell would get an undefined colour and stay invisible.
 */
const COLORS = [
  AppColors.theme,
  '#F5A623',
  '#D0021B',
  '#7ED321',
  '#4A90E2',
  '#9013FE',
  '#50E3C2',
  '#B8E986',
  '#8B572A',
];

/** A generated picture, so that the page needs no server. */
const picture = (color: string, width = 320, height = 200) =>
  `data:image/svg+xml,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}"><rect width="100%" height="100%" fill="${color}"/><circle cx="50%" cy="50%" r="40" fill="#fff"/></svg>`,
  )}`;

/** Saves a generated picture. Fails on phones, which can only save pictures from a server to the album. */
const save = () =>
  NetworkImageUtil.save(picture('#4A90E2')).then(
    () => ToastUtil.showPositiveToast('保存成功'),
    () => ToastUtil.showNegativeToast('保存失败'),
  );

const Row = ({ children }: { children: ReactNode }) => (
  <View style={{ flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: w(10) }}>{children}</View>
);

const Action = ({ text, onPress }: { text: string; onPress: () => void }) => (
  <Pressable accessibilityRole="button" onPress={onPress}>
    <Text style={{ color: AppColors.theme, fontWeight: FontWeightExt.medium }}>{text}</Text>
  </Pressable>
);

/**
 * A function that returns an element, not a component: it is called from a map, so the key has to
 * be set here. It is the item count, which must therefore not repeat within one row of grids. The
 * coloured View has no content, and `flex: 1` is what makes it fill its cell.
 */
const grid = (type: NineGridType, itemCount: number) => (
  <NineGridView
    key={itemCount}
    width={w(72)}
    height={w(72)}
    space={w(2)}
    type={type}
    itemCount={itemCount}
    itemBuilder={index => <View style={{ flex: 1, backgroundColor: COLORS[index] }} />}
  />
);

/**
 * Built once, outside the component, so TabView gets the same array on each render. The title is
 * also the route's key and must be unique. The third title is much longer than the others, to show
 * tabs of uneven width.
 */
const routes = ['大师', '案例', '一个很长的标题'].map(title => ({ key: title, title }));

function Tabs() {
  // TabView does not keep the selection itself: a swipe or a tap reports through onIndexChange,
  // and the new page stays only because this state feeds it back in navigationState.
  const [index, setIndex] = useState(0);
  // The fixed height is needed because TabView stretches to fill its parent, and inside the page's
  // vertical scroll view there is no height to fill. `initialLayout` gives it a width for the
  // first draw, before it has been measured.
  return (
    <View style={{ height: w(110) }}>
      <TabView
        initialLayout={{ width: screen.width }}
        navigationState={{ index, routes }}
        onIndexChange={setIndex}
        commonOptions={{ label: ({ route, color }) => <Text style={{ color }}>{route.title}</Text> }}
        renderScene={({ route }) => <Text style={{ padding: w(10) }}>{route.title}</Text>}
        renderTabBar={props => (
          <VeskTabBar
            {...props}
            activeColor={AppColors.grey33}
            inactiveColor={AppColors.grey99}
            renderIndicator={it => (
              <VeskCustomUnderlineTabIndicator {...it} color={AppColors.theme} lineWidth={16} />
            )}
          />
        )}
      />
    </View>
  );
}

export const imagesSection: GallerySection = {
  title: 'Images',
  samples: [
    {
      title: 'Packaged pictures: plain, opaque tint, translucent tint, width alone',
      // The same picture with no tint, an opaque one and one whose last two hex digits are its
      // alpha: 0x66 is 102 of 255, or 40%. The background picture after them gets no height, so
      // its proportions have to come from elsewhere.
      build: () => (
        <Row>
          {[undefined, '#D0021B', '#D0021B66'].map(color => (
            <View key={color ?? ''}>
              {ImageUtil.loadAssetImage(R.libAssetsToastIcToastSuccess, {
                width: w(32),
                height: w(32),
                color,
                package: PACKAGE,
              })}
            </View>
          ))}
          {ImageUtil.loadAssetImage(R.libAssetsIcAppBarBg, { width: w(80), package: PACKAGE })}
        </Row>
      ),
    },
    {
      title: 'Remote pictures: cover, contain, no address, not found, width alone',
      // The calls follow the order of the title. Pictures are 320 × 200 and the boxes square, so
      // that the fits look different: in a box of 60, cover scales to 96 × 60 and cuts off the
      // sides, while contain scales to 60 × 37.5 and leaves bands above and below. The last call
      // gives no height.
      build: () => (
        <Row>
          {NetworkImageUtil.loadNetworkImage(picture('#4A90E2'), { width: w(60), height: w(60) })}
          {NetworkImageUtil.loadNetworkImage(picture('#7ED321'), {
            width: w(60),
            height: w(60),
            fit: 'contain',
          })}
          {NetworkImageUtil.loadNetworkImage('', { width: w(60), height: w(60) })}
          {NetworkImageUtil.loadNetworkImage('/missing.png', { width: w(60), height: w(60) })}
          {NetworkImageUtil.loadNetworkImage(picture('#F5A623'), { width: w(60) })}
        </Row>
      ),
    },
    {
      title: 'Saving',
      build: () => <Action text="Save" onPress={save} />,
    },
    {
      title: 'Error view of 100 × 60',
      // Plain numbers without w(), so the box has the size named in the title on every screen. The
      // widget gets no size of its own and has to fit into its parent.
      build: () => (
        <View style={{ width: 100, height: 60 }}>
          <ImageLoadErrorWidget />
        </View>
      ),
    },
    {
      title: 'Toasts',
      // The failure text is a whole sentence, to show how a toast copes with more than a short
      // phrase.
      build: () => (
        <Row>
          <Action text="Text" onPress={() => ToastUtil.show('已复制到剪贴板')} />
          <Action text="Success" onPress={() => ToastUtil.showPositiveToast('保存成功')} />
          <Action
            text="Failure"
            onPress={() => ToastUtil.showNegativeToast('当前网络不可用，请检查您的网络配置后再重新尝试一次')}
          />
        </Row>
      ),
    },
    {
      title: 'Touch feedback',
      // TouchWidget and its content are given the same radius so that their corners agree. The
      // icon is drawn once enabled and once disabled, and both get an onTap: a toast ending in
      // "false" would mean that the disabled one still passes taps on. The key is made with
      // String() because React's key type accepts no boolean.
      build: () => (
        <>
          <Row>
            <TouchWidget borderRadius={w(6)} onTap={() => ToastUtil.show('TouchWidget')}>
              <Text style={{ padding: w(10), backgroundColor: '#B8E986', borderRadius: w(6) }}>
                Any content
              </Text>
            </TouchWidget>
            <TouchBtnWidget
              accessibilityLabel="成功"
              image={R.libAssetsToastIcToastSuccess}
              package={PACKAGE}
              width={w(32)}
              height={w(32)}
              opacity={0.3}
              onTap={() => ToastUtil.show('TouchBtnWidget')}
            />
            {[true, false].map(enabled => (
              <TouchIconWidget
                key={String(enabled)}
                accessibilityLabel="返回"
                image={R.libAssetsIcBack}
                package={PACKAGE}
                width={w(24)}
                height={w(24)}
                enabled={enabled}
                pressedColor={AppColors.theme}
                enabledColor={AppColors.grey33}
                disabledColor={AppColors.greyCC}
                onTap={() => ToastUtil.show(`TouchIconWidget ${enabled}`)}
              />
            ))}
          </Row>
          <ItemTapWidget bottomLeftRadius={w(8)} bottomRightRadius={w(8)} onTap={() => ToastUtil.show('Row')}>
            <Text style={{ padding: w(10) }}>A row of a list</Text>
          </ItemTapWidget>
        </>
      ),
    },
    { title: 'Tabs', build: () => <Tabs /> },
    {
      title: 'Avatars',
      // First a picture by address, then one from the package, which `isAsset` marks because both
      // arrive through `url`. The conversation avatars run from no member to four: a count of 3
      // gives a list with the same asset name three times, and 0 gives an empty list.
      build: () => (
        <Row>
          <ImAvatarWidget url={picture('#9013FE')} size={w(48)} />
          <ImAvatarWidget url={R.libAssetsToastIcToastSuccess} size={w(48)} isAsset package={PACKAGE} />
          {[0, 1, 2, 3, 4].map(count => (
            <ImConversationAvatarWidget
              key={count}
              width={w(48)}
              height={w(48)}
              package={PACKAGE}
              avatarList={Array.from({ length: count }, () => R.libAssetsToastIcToastSuccess)}
            />
          ))}
        </Row>
      ),
    },
    ...Object.values(NineGridType).map(type => ({
      title: type,
      // Adds one sample per grid type, titled with the type's own value. The grids of w(72) with
      // gaps of w(10) need 7 × 72 + 6 × 10 = 564 units side by side, more than a phone's width, so
      // they rely on Row to wrap.
      build: () => <Row>{[1, 2, 3, 4, 5, 7, 9].map(count => grid(type, count))}</Row>,
    })),
    {
      title: 'Gaps and lines',
      // The upright lines sit in a row of their own, since a horizontal gap separates nothing in a
      // column.
      build: () => (
        <>
          {hLine(0.5, { color: '#D0021B' })}
          {vGap(8)}
          <View style={{ flexDirection: 'row' }}>
            {vLine(1, '#D0021B', w(40))}
            {hGap(8)}
            {vLine(4, AppColors.theme, w(40))}
          </View>
          {hLine(1, { marginHorizontal: w(40), color: AppColors.theme })}
        </>
      ),
    },
  ],
};
