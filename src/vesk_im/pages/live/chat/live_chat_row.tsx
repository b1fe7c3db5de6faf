/*
 * Draws one row of the live chat, either a notice or a message. A message starts with one line of
 * text holding the sender's mark, name and words, and may carry a product card or a picture below
 * or beside it. Tapping a picture opens the preview over the chat's pictures; tapping a product
 * calls the handler in `imContext` and tells the room about it.
 */
import { memo } from 'react';
import { Pressable, Text, View } from 'react-native';

import type { MessageEntity } from '@/easy_im/entity/message_entity';
import { scaledStyles, sp, useScale, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { NetworkImageUtil } from '@/vesk_base/utils/network_image';

import type { CusMsgTemplateProductEntity } from '../../../entity/chat/template_card_entities';
import { imContext } from '../../../im_context';
import { R } from '../../../res/r';
import { ImImagePathUtil, ThumbnailType } from '../../../utils/files/im_image_path_util';
import { openLink } from '../../../utils/open_link';
import { VeskIM } from '../../../vesk_im';
import { ProductCard } from '../../../widgets/cards/product_card';
import { ImIcon } from '../../../widgets/im_icon';
import { LocalPicture } from '../../../widgets/local_picture';
import { CustomSpecialTextSpanBuilder } from '../../../widgets/special_text/custom_special_text_span_builder';
import { LiveIMAvatarWidget } from '../live_parts';
import type { PubLiveMsgActionVm } from './pub_live_msg_action_vm';
import {
  getMsgContent,
  getPublicLiveMessageEntityUserName,
  type LiveNotice,
  type MessageRow,
  type PublicLiveEntity,
} from './public_live_entity';

/** `isOwnMessage` makes the links white. */
const spans = new CustomSpecialTextSpanBuilder({ isOwnMessage: true, recognizeLinks: true });

/**
 * Generic, so that `Message` can demand a row without a notice, which the check in `LiveChatRow`
 * has established.
 */
interface Props<Row> {
  row: Row;
  chat: PubLiveMsgActionVm;
}

/** Memoised: rows are replaced and never changed in place, so a new row does not render the others again. */
export const LiveChatRow = memo(function LiveChatRow({ row, chat }: Props<PublicLiveEntity>) {
  // Called for its effect and not its result: `memo` would otherwise keep the row at its old sizes
  // when only the screen's scale changes.
  useScale();
  return (
    <View testID="live row" style={[styles.box, row.notice?.kind === 'applied' && styles.whiteBox]}>
      {row.notice ? <Notice {...row.notice} /> : <Message row={row} chat={chat} />}
    </View>
  );
});

/**
 * Any kind other than the two tested is shown as a successful connection. A null name needs the
 * fallback only inside the template string, which would print "null"; as a child of `Text` it
 * renders nothing.
 */
function Notice({ kind, name }: LiveNotice) {
  if (kind === 'applied')
    return <Text style={[styles.notice, styles.orange]}>{`${name ?? ''} 申请了连麦`}</Text>;
  const marked = (text: string | null) => <Text style={{ color: imContext.primaryColor }}>{text}</Text>;
  return kind === 'entered' ? (
    <Text style={styles.notice}>{marked(name)} 进入直播间</Text>
  ) : (
    <Text style={styles.notice}>
      {marked('主播')} 与 {marked(name)} 连麦成功
    </Text>
  );
}

/**
 * A product takes precedence over a picture, and a row with neither is the bare line.
 */
function Message({ row, chat }: Props<MessageRow>) {
  const { message, product, imgUrl, imgPath } = row;
  const line = (
    <Text style={styles.text}>
      <SenderMark message={message} hostId={chat.pubLiveVm.hostTencentId} />
      <Text style={styles.name}>{getPublicLiveMessageEntityUserName(message)}</Text>
      {spans.build(getMsgContent(message), styles.text, openLink)}
    </Text>
  );
  if (product)
    return (
      <View style={styles.product}>
        {line}
        <ProductCard product={product} onClick={() => openProduct(product, chat)} />
      </View>
    );
  // Guarantees one of the two sources, which is what allows `imgPath!` below once `imgUrl` is
  // empty.
  if (!imgUrl && !imgPath) return line;
  // The row loads a thumbnail, but a tap passes on the full address. A picture that has only a
  // local path does not react to taps.
  return (
    <View style={styles.withPicture}>
      {line}
      <Pressable
        accessibilityRole="imagebutton"
        accessibilityLabel="图片"
        style={styles.picture}
        onPress={() => imgUrl && openPicture(imgUrl, chat)}
      >
        {imgUrl ? (
          NetworkImageUtil.loadNetworkImage(
            ImImagePathUtil.getThumbnailUrl(ThumbnailType.Thumbnail_LIST, imgUrl),
          )
        ) : (
          <LocalPicture path={imgPath!} />
        )}
      </Pressable>
    </View>
  );
}

/** The gap is padding of an outer box, because phones ignore the margins of views inside a text. */
const SenderMark = ({ message, hostId }: { message: MessageEntity; hostId: string }) => (
  <View accessibilityLabel={message.sender === hostId ? '主播' : undefined} style={styles.mark}>
    {message.sender === hostId ? (
      <ImIcon name={R.libAssetsLiveLiveLogoHost} size={26} height={14} />
    ) : (
      <LiveIMAvatarWidget userFaceUrl={message.faceUrl} size={w(16)} />
    )}
  </View>
);

function openPicture(url: string, chat: PubLiveMsgActionVm) {
  // The list is searched by address, so `url` has to be the one kept in the chat and not that of
  // the thumbnail; for an unknown one `indexOf` gives -1.
  const imgList = chat.getImgList();
  VeskIM.instance.enterPhotoPreview({ imgList, index: imgList.indexOf(url) });
}

function openProduct({ skuId }: CusMsgTemplateProductEntity, { pubLiveVm: room }: PubLiveMsgActionVm) {
  // Only digits pass: "3001" becomes 3001, while "30a" and a missing id stop here. Without the
  // test, `Number` would turn them into NaN or 0.
  if (!/^\d+$/.test(skuId ?? '') || !room.roomId) return;
  imContext.onImStoreDetailClick?.(Number(skuId), {
    hostId: room.hostTencentId,
    roomId: Number(room.roomId),
  });
  // Sent whether or not a click handler is set, and not awaited.
  void room.im.sendLookProductMessage(room.selfNickName);
}

/**
 * `box` is as wide as its content, up to the text's limit of w(270). `flexShrink` lets the text
 * give way to a picture beside it, and the shift of `mark` lowers it towards the words without
 * changing the line's layout.
 */
const styles = scaledStyles(() => ({
  box: {
    alignSelf: 'flex-start',
    marginBottom: w(6),
    paddingHorizontal: w(8),
    paddingVertical: w(4),
    borderRadius: w(7),
    backgroundColor: '#0000004D',
  },
  whiteBox: { backgroundColor: AppColors.white },
  notice: { maxWidth: w(270), fontSize: sp(13), lineHeight: sp(19), color: AppColors.white },
  orange: { color: '#FF8E70' },
  text: { maxWidth: w(270), flexShrink: 1, fontSize: sp(14), lineHeight: sp(20), color: AppColors.white },
  name: { color: '#FFFFFF80' },
  mark: { height: w(16), justifyContent: 'center', paddingRight: w(4), transform: [{ translateY: w(3) }] },
  product: { gap: w(8), paddingBottom: w(4) },
  withPicture: { flexDirection: 'row', alignItems: 'flex-start', paddingVertical: w(2) },
  picture: { width: w(56), height: w(56), overflow: 'hidden', borderRadius: w(4) },
}));
