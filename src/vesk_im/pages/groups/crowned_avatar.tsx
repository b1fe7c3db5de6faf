/*
 * Lays a crown over an avatar. The icon alone sets the size of the box, because the avatar is
 * positioned absolutely, and it is painted on top because it comes second.
 */
import { View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { ImAvatarWidget } from '@/vesk_base/widgets/pictures/im_avatars';

import { R } from '../../res/r';
import { ImIcon } from '../../widgets/im_icon';

/** The avatar of the customer whom a group serves, with a crown. */
export const CrownedAvatar = ({ url }: { url: string | null }) => (
  <View>
    <View style={styles.avatar}>
      <ImAvatarWidget url={url ?? ''} size={w(48)} />
    </View>
    <ImIcon name={R.libAssetsImIcChatSettingCrown} size={58} />
  </View>
);

const styles = scaledStyles(() => ({ avatar: { position: 'absolute', left: w(1.5), bottom: w(1.5) } }));
