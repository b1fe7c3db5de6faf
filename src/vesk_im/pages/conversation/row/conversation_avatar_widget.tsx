/*
 * Draws the avatar of a chat row as a single picture or as a collage of the group's members.
 * `ConversationAvatarWidget` picks the case from the entity: a one-to-one chat, a customer service
 * chat, or any other business type, which goes to `Collage`. All of them end in `Faces`, which
 * supplies the scaled size, and then in the memoised `Tiles`. Addresses that come from chat data
 * pass through `remote` on the way, while pictures of the app itself do not.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { ImConversationAvatarWidget } from '@/vesk_base/widgets/pictures/im_avatars';

import { BusinessType } from '../../../config/vesk_im_config';
import type { ChatConversationEntity } from '../../../entity/chat/chat_conversation_entity';
import { imContext } from '../../../im_context';
import { R } from '../../../res/r';
import { PLATFORM } from '../../../utils/person_ids';
import { ImIcon } from '../../../widgets/im_icon';
import { useMemberFaces } from './use_member_faces';
import { useRowValue } from './use_row_value';

interface Props {
  entity: ChatConversationEntity;
}

const SIZE = 44;
const CROWNED = 1;

const FIXED = new Map([
  ['privateChatPolymerization', R.libAssetsImIcAvatarPrivateChatPolymerization],
  ['serveGrabOrder', R.libAssetsImIcAvatarGrabOrderNotice],
  [PLATFORM, R.libAssetsImIcAvatarSystemNotice],
  ['intentionUser', R.libAssetsImIcAvatarIntentionUser],
  ['commentAndReply', R.libAssetsImIcAvatarCommentAndReply],
  ['collectionAndLike', R.libAssetsImIcAvatarLikeAndCollection],
]);

/** The badge on the avatar, by the state of the service: 2 finished, 3 cancelled. */
const BADGES = new Map([
  [2, R.libAssetsImIcConversationServerStatusGreen],
  [3, R.libAssetsImIcConversationServerStatusGray],
]);

/** Returns only web URLs. Other users choose their avatars, and a path could name a file of the app. */
const remote = (url?: string | null) => (url?.startsWith('http') ? url : '');

/**
 * The value is selected before the first return, since hooks must run in the same order even when
 * a recycled view gets an entity of another kind. An entry in `FIXED` wins over the chat's own
 * face URL.
 */
export function ConversationAvatarWidget({ entity }: Props) {
  const face = useRowValue(() => FIXED.get(entity.userId ?? '') ?? remote(entity.conversation?.faceUrl));
  if (entity.isC2C) return <Faces list={[face]} />;
  if (entity.businessType !== BusinessType.customerService) return <Collage entity={entity} />;
  if (!imContext.isServiceApp) return <Faces list={[R.libAssetsImIcAvatarCustomerService]} />;
  return (
    <View>
      <Faces list={[remote(entity.userAvatar)]} />
      {entity.customerType === CROWNED && (
        <>
          <View style={[StyleSheet.absoluteFill, styles.gold]} />
          <View style={styles.crown}>
            <ImIcon name={R.libAssetsImIcConversationAvatarCrown} size={20} />
          </View>
        </>
      )}
    </View>
  );
}

/**
 * A component of its own, so that its hooks run only for chats that need a collage. A missing
 * status becomes 0, which has no badge, and neither has 1. A member without a web URL still keeps
 * a place in the list, as an empty string.
 */
function Collage({ entity }: Props) {
  const faces = useMemberFaces(useRowValue(() => entity.conversation));
  const status = useRowValue(() => (imContext.isServiceApp ? entity.outerStatus : entity.serveStatus));
  const badge = BADGES.get(status ?? 0);
  return (
    <View>
      <Faces list={faces?.map(remote)} />
      {badge && (
        <View style={styles.badge}>
          <ImIcon name={badge} size={16} />
        </View>
      )}
    </View>
  );
}

/**
 * Undefined becomes an empty list here, so `Tiles` can compare lengths. The length check matters:
 * `every` alone would take ['a'] and ['a', 'b'] for equal. Callers build a new array on each
 * render, hence the comparison by content.
 */
const Faces = ({ list = [] }: { list?: string[] }) => <Tiles list={list} size={w(SIZE)} />;

/** Memoised: pictures are the most expensive part of a row, and most messages do not change them. */
const Tiles = memo(
  function Tiles({ list, size }: { list: string[]; size: number }) {
    return (
      <ImConversationAvatarWidget
        avatarList={list}
        width={size}
        height={size}
        package="vesk_im"
        decoration={styles.faces}
      />
    );
  },
  (a, b) =>
    a.size === b.size && a.list.length === b.list.length && a.list.every((it, at) => it === b.list[at]),
);

/**
 * The clipping applies to the pictures alone, so the crown can stick out of the corner.
 */
const styles = scaledStyles(() => ({
  faces: { borderRadius: w(6), overflow: 'hidden' },
  badge: { position: 'absolute', top: 0, left: 0 },
  gold: { borderWidth: w(1.5), borderRadius: w(6), borderColor: '#F5C158' },
  crown: { position: 'absolute', top: -w(10), right: -w(8) },
}));
