import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';

import { R } from '../../res/r';
import { GoodsStrip } from '../../widgets/goods_strip';
import { showPanoramaDialog } from './panorama_dialog';
import type { PanoramaViewModel } from './panorama_view_model';

interface Props {
  model: PanoramaViewModel;
}

const icon = (name: string, width: number, height = width) =>
  ImageUtil.loadAssetImage(name, { width: w(width), height: w(height), package: 'vesk_webview' });

/** The app's controls over a panorama. Touches beside them reach the web page. */
export function PanoramaOverlays({ model, onBack }: Props & { onBack: () => void }) {
  const { top, bottom } = useSafeAreaInsets();
  return (
    <View style={[StyleSheet.absoluteFill, styles.layer, { top, bottom }]}>
      <ProviderWidget
        model={model}
        onModelReady={it => void it.initData()}
        builder={() => model.panoramaEntity && <Controls model={model} />}
      />
      <Pressable accessibilityRole="button" accessibilityLabel="返回" style={styles.back} onPress={onBack}>
        {icon(R.libAssetsIcPanoramaRightBack, 32)}
      </Pressable>
    </View>
  );
}

function Controls({ model }: Props) {
  const { config, goods } = model;
  const aboveGoods = { bottom: w(goods.length ? 110 : 60) };
  const chooseScene = () =>
    void showPanoramaDialog({
      panoramaEntity: model.panoramaEntity,
      panoId: model.currentSceneId,
      onSceneSelected: id => model.changeScene(id),
    });
  return (
    <>
      <View style={styles.header}>
        <View style={styles.titleRow}>
          <Text accessibilityRole="header" numberOfLines={3} style={styles.title}>
            {config.panoTitle}
          </Text>
          {!!config.shareLinks && (
            <Pressable
              accessibilityRole="button"
              accessibilityLabel="分享"
              style={styles.share}
              onPress={() => model.share()}
            >
              {icon(R.libAssetsIcPanoramaWhiteShare, 20)}
            </Pressable>
          )}
        </View>
        {config.viewCountWidget}
      </View>
      <View style={[styles.side, aboveGoods]}>{config.likeCommentWidget}</View>
      <GoodsStrip
        goods={goods}
        style={styles.goods}
        contentStyle={styles.tiles}
        onTap={id => model.openGoods(id)}
      />
      <Pressable
        accessibilityRole="button"
        accessibilityHint="空间选择"
        style={[styles.chip, aboveGoods]}
        onPress={chooseScene}
      >
        {icon(R.libAssetsIcPanoramaAddress, 10, 11)}
        <Text numberOfLines={1} style={styles.scene}>
          {model.sceneTitle}
        </Text>
        {icon(R.libAssetsIcPanoramaRight, 12)}
      </Pressable>
    </>
  );
}

const styles = scaledStyles(() => ({
  layer: { pointerEvents: 'box-none' },
  back: { position: 'absolute', top: w(6), left: w(4) },
  header: { position: 'absolute', top: w(6), left: w(36), right: w(16), pointerEvents: 'box-none' },
  titleRow: { flexDirection: 'row', alignItems: 'flex-start' },
  title: {
    flex: 1,
    paddingTop: w(5),
    paddingLeft: w(8),
    textAlign: 'center',
    fontSize: sp(16),
    lineHeight: sp(22),
    fontWeight: FontWeightExt.medium,
    color: AppColors.white,
  },
  share: { paddingLeft: w(8), paddingVertical: w(6) },
  side: { position: 'absolute', right: w(16) },
  goods: { position: 'absolute', left: 0, right: w(16), bottom: w(40) },
  tiles: { paddingLeft: w(16) },
  chip: {
    position: 'absolute',
    left: w(16),
    flexDirection: 'row',
    alignItems: 'center',
    gap: w(5),
    height: w(30),
    maxWidth: w(260),
    paddingHorizontal: w(10),
    borderRadius: w(15),
    backgroundColor: '#00000066',
  },
  scene: { flexShrink: 1, fontSize: sp(13), fontWeight: FontWeightExt.medium, color: AppColors.white },
}));
