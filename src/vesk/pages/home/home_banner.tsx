import { useContext } from 'react';
import { Pressable, View } from 'react-native';

import { ExposureDetector } from '@/exposure/exposure_detector';
import { scaledStyles, screen, w } from '@/platform/screen';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { ScaleType } from '@/vesk_base/utils/image_util';
import { NetworkImageUtil } from '@/vesk_base/utils/network_image';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { useSelector } from '@/vesk_base/widgets/provider_widget';
import { HiddenTabContext, SurroundingsContext } from '@/vesk_base/widgets/scope';
import type { VideoPreviewArg } from '@/vesk_im/pages/viewers/routes';
import { VeskWebView } from '@/vesk_webview/vesk_web_view';

import type { BannerListRes } from '../../entity/home/banner_list_res';
import { Carousel } from '../../widgets/carousel';
import { LinearPagination } from '../../widgets/linear_pagination';
import { DataExposure, indexLocationClick, indexLocationPageView } from './home_analytics';
import { homeLayout } from './home_layout';

const VIDEO = 2;
const INTERVAL = 5000;

const place = ({ title }: BannerListRes, index: number) => ({
  homePageName: 'Banner区域',
  position: String(index + 1),
  flowName: title,
});

function open(banner: BannerListRes, index: number) {
  indexLocationClick(DataExposure.HomeBanner, place(banner, index));
  const { resType, resUrl, jumpUrl } = banner;
  if (resType === VIDEO) {
    const params: VideoPreviewArg = { url: resUrl ?? '' };
    void NavigatorUtils.push('/live/liveStreamPlayPage', { params, transition: 'inFromBottom' });
  } else if (jumpUrl) {
    void VeskWebView.enter({ url: jumpUrl, appBar: true, statusBar: true, isDarkTheme: true });
  }
}

/** The banner carousel. It pauses while another page or tab covers it. */
export function HomeBanner({ banners }: { banners: BannerListRes[] }) {
  const { route } = useContext(SurroundingsContext);
  const isHidden = useContext(HiddenTabContext);
  // Observed here instead of in the page, so that opening or closing a page re-renders only the banners.
  const isOnTop = useSelector(
    VeskApplication.routeObserver,
    it => !!route && it.isOpen(route) && !it.isCovered(route),
  );
  if (!banners.length) return null;
  const pageWidth = screen.width - w(12);
  return (
    <View style={styles.section}>
      <Carousel
        key={banners.length}
        count={banners.length}
        pageWidth={pageWidth}
        height={w(88)}
        interval={INTERVAL}
        isPlaying={isOnTop && !isHidden}
        renderPage={index => <Banner banner={banners[index]!} index={index} />}
        renderIndicator={index =>
          banners.length > 1 && (
            <View style={styles.indicator}>
              <LinearPagination
                count={banners.length}
                index={index}
                color="#FFFFFF66"
                size={w(3)}
                space={w(4)}
                activeWidth={w(12)}
                activeHeight={w(3)}
              />
            </View>
          )
        }
      />
    </View>
  );
}

function Banner({ banner, index }: { banner: BannerListRes; index: number }) {
  const picture = banner.resType === VIDEO ? banner.videoThumbnail : banner.resUrl;
  return (
    <ExposureDetector
      exposureKey={`Banner区域${index}`}
      onExposure={() => indexLocationPageView(DataExposure.HomeBanner, place(banner, index))}
      style={styles.fill}
    >
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={banner.title ?? '活动'}
        style={({ pressed }) => [styles.banner, pressed && styles.pressed]}
        onPress={() => open(banner, index)}
      >
        {NetworkImageUtil.loadNetworkImage(picture, {
          useOriginImg: false,
          scaleType: ScaleType.scaleByWidth,
          targetWidth: 1360,
        })}
      </Pressable>
    </ExposureDetector>
  );
}

const styles = scaledStyles(() => ({
  section: { marginTop: homeLayout.gap },
  fill: { flex: 1 },
  banner: { flex: 1, marginHorizontal: w(3), overflow: 'hidden', borderRadius: homeLayout.fillet },
  pressed: { opacity: 0.85 },
  indicator: { position: 'absolute', bottom: w(4), alignSelf: 'center', pointerEvents: 'none' },
}));
