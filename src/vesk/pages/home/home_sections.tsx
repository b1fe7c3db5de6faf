import { memo, type ReactNode } from 'react';
import { View } from 'react-native';

import { useScale, w } from '@/platform/screen';

import { Global } from '../../config/global';
import { HomeBanner } from './home_banner';
import type { HomeFrameViewModel } from './home_frame_view_model';
import { HomeMenus } from './home_menus';
import { HomeProducts } from './home_products';
import { HomeSectionTitle } from './home_section_title';
import { HomeLiveArea } from './live/home_live_area';

const SLOTS = 3;

interface Props {
  model: HomeFrameViewModel;
  mayTap: () => boolean;
  /** A new number renders the sections again. It stays the same when more cases load, to keep scrolling smooth. */
  version: number;
}

/** The sections of the feed above the cases. */
export const HomeSections = memo(function HomeSections({ model, mayTap }: Props) {
  useScale();
  return (
    <>
      <HomeMenus menus={model.routeList} exposureVersion={() => model.exposureVersion} />
      {Array.from({ length: SLOTS }, (_, slot) => (
        <View key={slot}>{buildSection(model.frontPageConfig[slot], model, mayTap)}</View>
      ))}
      <HomeSectionTitle title="精选推荐" subtitle="百分百真实TerravoBIM制作" top={w(16)} bottom={w(10)} />
    </>
  );
});

function buildSection(name: string | undefined, model: HomeFrameViewModel, mayTap: () => boolean): ReactNode {
  const { productList, bannerList } = model;
  switch (name) {
    case 'live':
      return <HomeLiveArea model={model} mayTap={mayTap} />;
    case 'product':
      return (
        productList.length > 0 &&
        Global.isLoginUserAccount() && (
          <HomeProducts products={productList} exposureVersion={() => model.exposureVersion} />
        )
      );
    case 'banner':
      return <HomeBanner banners={bannerList} />;
    default:
      return null;
  }
}
