import { Pressable, Text, View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { vGap } from '@/vesk_base/res/gaps';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { showModalBottomSheet } from '@/vesk_base/widgets/dialogs/bottom_sheet';

import { Global } from '../../config/global';
import { GoLoginEvent } from '../../event/login/session_events';
import { R } from '../../res/r';
import { AppTheme } from '../../res/theme/app_theme';
import {
  SharePlatform,
  ShareResponseType,
  ShareUtil,
  type ShareWebEntity,
} from '../../utils/share/share_util';

const ITEMS = [
  { title: '微信好友', icon: R.assetsImagesShareWechatSession, platform: SharePlatform.wechatSession },
  { title: '朋友圈', icon: R.assetsImagesShareWechatTimeline, platform: SharePlatform.wechatTimeLine },
  { title: 'QQ好友', icon: R.assetsImagesShareQq, platform: SharePlatform.qq },
  { title: '新浪微博', icon: R.assetsImagesShareSina, platform: SharePlatform.sina },
];

/** The sheet to share a web page through another app. */
export class ShareWidget {
  static show(
    subTitle: string | null | undefined,
    thumbnail: string | null | undefined,
    title: string | null | undefined,
    url: string | null | undefined,
  ) {
    if (!url || !thumbnail?.startsWith('http')) return ToastUtil.show('分享链接异常，请稍后重试');
    if (!Global.isLoginUserAccount()) return VeskApplication.eventBus.fire(new GoLoginEvent());

    const share = { url, thumb: thumbnail, title: title ?? '', description: subTitle ?? '' };
    void showModalBottomSheet(close => (
      <ShareSheet share={share} platforms={offeredPlatforms()} onShared={() => close()} />
    ));
  }
}

function offeredPlatforms() {
  const { wechatSession, wechatTimeLine, sina } = SharePlatform;
  return Global.getCommonConfig()?.wechatSharingEnable === '1'
    ? [wechatSession, wechatTimeLine, sina]
    : [sina];
}

interface Props {
  share: ShareWebEntity;
  platforms: readonly SharePlatform[];
  onShared: () => void;
}

function ShareSheet({ share, platforms, onShared }: Props) {
  const shareTo = async (platform: SharePlatform) => {
    const response = await ShareUtil.instance.share(platform, share);
    if (response?.type === ShareResponseType.success) onShared();
    if (response?.type === ShareResponseType.cancel) ToastUtil.show(response.message);
  };

  return (
    <View style={styles.sheet}>
      {vGap(30)}
      <Text accessibilityRole="header" style={AppTheme.black1116Med}>
        分享
      </Text>
      {vGap(28)}
      <View style={styles.items}>
        {ITEMS.filter(it => platforms.includes(it.platform)).map(({ title, icon, platform }) => (
          <Pressable
            key={platform}
            accessibilityRole="button"
            onPress={() => void shareTo(platform)}
            style={({ pressed }) => [styles.item, { opacity: pressed ? 0.6 : 1 }]}
          >
            {ImageUtil.loadAssetImage(icon, { width: w(58), height: w(58) })}
            {vGap(2)}
            <Text style={AppTheme.grey6612}>{title}</Text>
          </Pressable>
        ))}
      </View>
      {vGap(52)}
    </View>
  );
}

const styles = scaledStyles(() => ({
  sheet: {
    borderTopLeftRadius: 16,
    borderTopRightRadius: 16,
    alignItems: 'center',
    backgroundColor: AppColors.white,
  },
  items: { alignSelf: 'stretch', flexDirection: 'row', justifyContent: 'space-evenly' },
  item: { alignItems: 'center' },
}));
