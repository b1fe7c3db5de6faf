import { BlurView } from 'expo-blur';
import { Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { NetworkImageUtil, ofWidth } from '@/vesk_base/utils/network_image';
import { showModalBottomSheet } from '@/vesk_base/widgets/dialogs/bottom_sheet';

import type { PanoramaEntity } from '../../entity/panorama_entity';
import { R } from '../../res/r';

interface Props {
  panoramaEntity: PanoramaEntity | null;
  /** The id of the current scene. */
  panoId: number;
  onSceneSelected: (sceneId: number | null) => void;
}

export const showPanoramaDialog = (props: Props) =>
  showModalBottomSheet(close => <PanoramaDialog {...props} close={() => close()} />);

/** Lets the user choose a room of the panorama. */
function PanoramaDialog({ panoramaEntity, panoId, onSceneSelected, close }: Props & { close: () => void }) {
  const { bottom } = useSafeAreaInsets();
  const data = panoramaEntity?.data;
  return (
    <View style={[styles.sheet, { height: w(196) + bottom, paddingBottom: bottom }]}>
      <BlurView intensity={25} tint="default" style={StyleSheet.absoluteFill} />
      <View style={[StyleSheet.absoluteFill, styles.tint]} />
      <View style={styles.header}>
        <Text accessibilityRole="header" style={styles.title}>
          空间选择
        </Text>
        <Pressable accessibilityRole="button" accessibilityLabel="关闭" hitSlop={w(12)} onPress={close}>
          {ImageUtil.loadAssetImage(R.libAssetsIcCancelWhite, {
            width: w(20),
            height: w(20),
            package: 'vesk_webview',
          })}
        </Pressable>
      </View>
      <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.scenes}>
        {data?.sceneList?.map((scene, index) => (
          <Pressable
            key={index}
            accessibilityRole="button"
            aria-selected={scene.id === panoId}
            style={styles.scene}
            onPress={() => {
              onSceneSelected(scene.id);
              close();
            }}
          >
            <View style={[styles.frame, scene.id === panoId && styles.current]}>
              {NetworkImageUtil.loadNetworkImage(data.getImageUrl(scene), ofWidth(360))}
            </View>
            <Text numberOfLines={1} style={styles.name}>
              {scene.title}
            </Text>
          </Pressable>
        ))}
      </ScrollView>
    </View>
  );
}

const styles = scaledStyles(() => ({
  sheet: { overflow: 'hidden', borderTopLeftRadius: w(16), borderTopRightRadius: w(16) },
  tint: { backgroundColor: '#00000066' },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    height: w(52),
    marginHorizontal: w(13),
    marginBottom: w(15),
    paddingLeft: w(20),
  },
  title: {
    flex: 1,
    textAlign: 'center',
    fontSize: sp(16),
    fontWeight: FontWeightExt.medium,
    color: AppColors.greyEE,
  },
  scenes: { gap: w(8), paddingHorizontal: w(13) },
  scene: { width: w(84) },
  frame: {
    height: w(84),
    overflow: 'hidden',
    borderWidth: w(2),
    borderRadius: w(10),
    borderColor: 'transparent',
  },
  current: { borderColor: AppColors.white },
  name: { marginTop: w(5), textAlign: 'center', fontSize: sp(13), color: AppColors.white },
}));
