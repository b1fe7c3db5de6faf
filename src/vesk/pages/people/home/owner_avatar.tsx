import { View } from 'react-native';

import { AppColors } from '@/vesk_base/res/app_colors';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { RoundHeaderWidget } from '@/vesk_base/widgets/small_widgets';

import { R } from '../../../res/r';

interface Props {
  isOfficial: boolean;
  url: string | null | undefined;
  size: number;
  /** The width of the white ring. */
  ring: number;
}

/** The avatar of the page's user, or the platform's logo for the official account. */
export function OwnerAvatar({ isOfficial, url, size, ring }: Props) {
  if (!isOfficial)
    return <RoundHeaderWidget url={url} size={size} borderWidth={ring} borderColor={AppColors.white} />;
  const frame = {
    width: size,
    height: size,
    borderRadius: size / 2,
    borderWidth: ring,
    borderColor: AppColors.white,
  };
  return (
    <View style={[frame, { overflow: 'hidden' }]}>
      {ImageUtil.loadAssetImage(R.assetsImagesMineTrvIcon, { width: '100%', height: '100%' })}
    </View>
  );
}
