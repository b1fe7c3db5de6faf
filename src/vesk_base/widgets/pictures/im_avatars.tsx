import { View, type StyleProp, type ViewStyle } from 'react-native';

import { w } from '@/platform/screen';

import { ImageUtil, ScaleType } from '../../utils/image_util';
import { NetworkImageUtil } from '../../utils/network_image';
import { NineGridType } from './nine_grid_layout';
import { NineGridView } from './nine_grid_view';

/** Loads a scaled-down copy: uploads have up to 1920 × 2560 pixels, all of which iOS would decode for each view. */
const SMALL = { useOriginImg: false, scaleType: ScaleType.scaleByWidth, targetWidth: 180 };

interface ImAvatarWidgetProps {
  url: string;
  size: number;
  /** If true, `url` is the path of a file in `package`. */
  isAsset?: boolean;
  package?: string;
}

/** The picture of a single user. */
export const ImAvatarWidget = ({ url, size, isAsset, package: packageName }: ImAvatarWidgetProps) => (
  <View style={{ width: size, height: size, borderRadius: w(6), overflow: 'hidden' }}>
    {isAsset
      ? ImageUtil.loadAssetImage(url, { width: size, height: size, fit: 'cover', package: packageName })
      : NetworkImageUtil.loadNetworkImage(url, SMALL)}
  </View>
);

interface ImConversationAvatarWidgetProps {
  /** URLs, or paths of files in `package`. */
  avatarList?: (string | null)[] | null;
  width: number;
  height: number;
  package?: string;
  decoration?: StyleProp<ViewStyle>;
}

/** The picture of a conversation, composed of its members' pictures. */
export function ImConversationAvatarWidget({
  avatarList,
  width,
  height,
  package: packageName,
  decoration,
}: ImConversationAvatarWidgetProps) {
  if (!avatarList?.length)
    return <View style={{ width, height, borderRadius: w(6), backgroundColor: '#E2E2E2' }} />;
  return (
    <NineGridView
      {...{ width, height, decoration }}
      space={w(1)}
      type={NineGridType.dingTalkGp}
      itemCount={avatarList.length}
      itemBuilder={index => {
        const avatar = avatarList[index];
        return avatar && !avatar.startsWith('http')
          ? ImageUtil.loadAssetImage(avatar, {
              width: '100%',
              height: '100%',
              fit: 'cover',
              package: packageName,
            })
          : NetworkImageUtil.loadNetworkImage(avatar, SMALL);
      }}
    />
  );
}
