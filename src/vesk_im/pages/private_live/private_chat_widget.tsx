import { memo, useEffect, useRef } from 'react';
import { FlatList, Pressable, Text, View } from 'react-native';

import { inWindow, scaledStyles, sp, useScale, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { NetworkImageUtil } from '@/vesk_base/utils/network_image';
import { useSelector } from '@/vesk_base/widgets/provider_widget';

import { imContext } from '../../im_context';
import { ImImagePathUtil, ThumbnailType } from '../../utils/files/im_image_path_util';
import { VeskIM } from '../../vesk_im';
import { CustomSpecialTextSpanBuilder } from '../../widgets/special_text/custom_special_text_span_builder';
import { LiveIMAvatarWidget } from '../live/live_parts';
import { PrivateChatKeyboardWidget } from './private_chat_keyboard_widget';
import type { PrivateLiveVm } from './private_live_vm';

const spans = new CustomSpecialTextSpanBuilder();

interface Props {
  chat: PrivateLiveVm;
}

/** The chat messages over the video, and the button bar below them. */
export const PrivateChatWidget = memo(function PrivateChatWidget({ chat }: Props) {
  useScale();
  const list = useRef<FlatList<number>>(null);
  const refreshCount = useSelector(chat, it => it.refreshCount);
  const { length } = chat.messageList;
  useEffect(() => list.current?.scrollToOffset({ offset: 0, animated: false }), [length]);
  return (
    <View style={styles.area}>
      {length > 0 && (
        <FlatList
          ref={list}
          inverted
          scrollsToTop={false}
          // Messages are only appended, so their index is a stable key.
          data={chat.messageList.map((_, index) => length - 1 - index)}
          extraData={inWindow(refreshCount)}
          keyExtractor={String}
          showsVerticalScrollIndicator={false}
          style={styles.list}
          renderItem={({ item }) => <Row chat={chat} index={item} />}
        />
      )}
      <PrivateChatKeyboardWidget chat={chat} />
    </View>
  );
});

function Row({ chat, index }: Props & { index: number }) {
  const url = chat.getMessageImageUrl(index);
  const openAmongAll = (picture: string) => {
    const imgList = chat.getImageList();
    VeskIM.instance.enterPhotoPreview({ imgList, index: imgList.indexOf(picture) });
  };
  return (
    <View testID="private row" style={styles.row}>
      <LiveIMAvatarWidget userFaceUrl={chat.messageList[index]?.messageEntity.faceUrl} size={w(28)} />
      <View style={styles.bubble}>
        <Text
          style={styles.text}
          onPress={url ? () => VeskIM.instance.enterSinglePhotoPreview(url) : undefined}
        >
          {chat.handlerIsAnchor(index) && <HostTag />}
          <Text style={styles.name}>{chat.handlerMessageNickNameForIndex(index)}</Text>
          <View style={styles.gap} />
          {spans.build(chat.handlerMessageDataForIndex(index), styles.text)}
        </Text>
        {!!url && (
          <Pressable
            accessibilityRole="imagebutton"
            accessibilityLabel="图片"
            style={styles.picture}
            onPress={() => openAmongAll(url)}
          >
            {NetworkImageUtil.loadNetworkImage(
              ImImagePathUtil.getThumbnailUrl(ThumbnailType.Thumbnail_LIST, url),
            )}
          </Pressable>
        )}
      </View>
    </View>
  );
}

/** The gap is padding of an outer box, because phones ignore the margins of views inside a text. */
const HostTag = () => (
  <View style={styles.tagBox}>
    <View style={[styles.tag, { backgroundColor: imContext.primaryColor }]}>
      <Text style={styles.tagLabel}>主播</Text>
    </View>
  </View>
);

const styles = scaledStyles(() => ({
  area: { gap: w(6), pointerEvents: 'box-none' },
  list: { flexGrow: 0, maxHeight: w(216), marginLeft: w(10), marginBottom: w(6) },
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: w(8), paddingBottom: w(6) },
  bubble: {
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'flex-start',
    paddingHorizontal: w(10),
    paddingVertical: w(5),
    borderRadius: w(14),
    borderTopLeftRadius: w(2),
    backgroundColor: '#0000004D',
  },
  text: { maxWidth: w(270), flexShrink: 1, fontSize: sp(13), lineHeight: sp(18), color: AppColors.white },
  name: { color: '#FFFFFF99' },
  gap: { width: w(8) },
  tagBox: { paddingRight: w(4), transform: [{ translateY: w(2) }] },
  tag: { width: w(26), height: w(14), alignItems: 'center', justifyContent: 'center', borderRadius: w(4) },
  // Absolute: browsers would otherwise align the tag with the baseline of this text.
  tagLabel: { position: 'absolute', fontSize: sp(9), lineHeight: sp(12), color: AppColors.white },
  picture: { width: w(56), height: w(56), marginVertical: w(3), overflow: 'hidden', borderRadius: w(4) },
}));
