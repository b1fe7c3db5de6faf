import { createRef } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Path, Svg } from 'react-native-svg';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { BaseState } from '@/vesk_base/widgets/base_state';
import { DarkBars } from '@/vesk_base/widgets/dark_bars';
import { Pager, type PagerHandle } from '@/vesk_base/widgets/pager/pager';
import { ZoomPicture } from '@/vesk_base/widgets/zoom/zoom_picture';

import { MessageRevokedEvent } from '../../event/message_event';
import { PhotoGalleryModel } from './photo_gallery_model';
import type { PhotoGalleryArg } from './routes';
import { PictureSaver } from './save_picture';
import { confirmWithdrawal, largePicture, SaveButton } from './viewer_parts';

/** Pixels that a finger has to pull a picture down to close the gallery. */
const SWIPE = 250;

/** Shows several pictures in full size. A swipe leads to the next one. */
export class PhotoViewGalleryScreen extends BaseState<{ arg: PhotoGalleryArg }> {
  private readonly model = new PhotoGalleryModel(this.props.arg.imgList, this.props.arg.index);
  private readonly saver = new PictureSaver(this);
  private readonly pager = createRef<PagerHandle>();

  override initState() {
    this.on(MessageRevokedEvent, event => void this.onRevoked(event));
  }

  override initData() {
    this.closeKeyboard();
  }

  private async onRevoked({ mediaUrl, senderName }: MessageRevokedEvent) {
    const outcome = this.model.withdraw(mediaUrl);
    if (outcome === 'removed') this.pager.current?.jumpToPage(this.model.index);
    this.update();
    if (outcome === 'veiled' && (await confirmWithdrawal(senderName))) this.close();
  }

  private readonly leave = () => this.close();

  private readonly onPullDown = (by: number) => {
    if (by > SWIPE) this.close();
  };

  override render() {
    const { model } = this;
    return (
      <View style={styles.page}>
        <DarkBars />
        <Pager
          ref={this.pager}
          count={model.images.length}
          initialPage={this.props.arg.index}
          keyOf={index => model.keys[index]!}
          keepAround={1}
          onPageChanged={index => this.update(() => (model.index = index))}
          renderPage={index => (
            <ZoomPicture
              {...largePicture(model.images[index]!)}
              minScale={0.2}
              maxScale={1.5}
              onTap={this.leave}
              onPullDown={this.onPullDown}
            />
          )}
        />
        <TopRow counter={`${model.index + 1}/${model.images.length}`} onClose={this.leave} />
        <SaveButton onPress={() => !model.isWithdrawn && void this.saver.save(model.currentUrl)} />
        {model.isWithdrawn && <View testID="veil" style={[StyleSheet.absoluteFill, styles.veil]} />}
      </View>
    );
  }
}

const TopRow = ({ counter, onClose }: { counter: string; onClose: () => void }) => (
  <View style={[styles.top, { top: useSafeAreaInsets().top }]}>
    <View style={styles.pill}>
      <Text style={styles.counter}>{counter}</Text>
    </View>
    <Pressable accessibilityRole="button" accessibilityLabel="关闭" style={styles.close} onPress={onClose}>
      <Svg width={30} height={30} viewBox="0 0 24 24">
        <Path d="M5.5 5.5l13 13m0-13l-13 13" stroke={AppColors.white} strokeWidth={2} />
      </Svg>
    </Pressable>
  </View>
);

const styles = scaledStyles(() => ({
  page: { flex: 1, backgroundColor: AppColors.black },
  top: {
    position: 'absolute',
    left: 0,
    right: 0,
    height: 46,
    alignItems: 'center',
    pointerEvents: 'box-none',
  },
  pill: {
    marginTop: 15,
    height: w(24),
    minWidth: w(37),
    paddingHorizontal: w(8),
    borderRadius: w(12),
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#0000004C',
    pointerEvents: 'none',
  },
  counter: { fontSize: sp(13), color: AppColors.white },
  close: { position: 'absolute', right: w(10), padding: 8 },
  veil: { backgroundColor: '#00000080', pointerEvents: 'none' },
}));
