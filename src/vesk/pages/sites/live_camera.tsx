/*
 * Shows the stream of one camera with its controls, and a row of buttons for choosing among
 * cameras. Sound and full screen are read from the shared detail model. Full screen is toggled
 * there directly, while a tap on the sound button and the start of playback go to the caller's
 * listeners. The selector knows nothing of the model and only reports the chosen index.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { Pressable, Text, View } from 'react-native';

import { EzvizCameraView } from '@/ezviz_plugin/ezviz_camera_view';
import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { useModel, useSelector } from '@/vesk_base/widgets/provider_widget';
import { MutantVideoLoadingWidget } from '@/video_controls/mutant_video_loading_widget';

import { settings } from '../../config/settings';
import type { Equipments } from '../../entity/sites/building_site_data_entity';
import { R } from '../../res/r';
import { FullScreenButton, SoundButton } from '../../widgets/video/camera_buttons';
import { BuildingSiteDetailVM } from './building_site_detail_vm';

/**
 * The pane that hosts the camera receives these callbacks and passes them through unchanged.
 */
export interface CameraListeners {
  onCameraPlays: () => void;
  onVolumeTap: () => void;
}

/** The live stream of the current camera, with buttons for sound and full screen. */
export function LiveCamera({ camera, onCameraPlays, onVolumeTap }: { camera: Equipments } & CameraListeners) {
  const model = useModel(BuildingSiteDetailVM);
  const isSoundOn = useSelector(model, it => it.isSoundOn);
  const isFullScreen = useSelector(model, it => it.isFullScreen);
  const { liveToken, serialNo } = camera;
  // The stream needs both values, so null or an empty string in either leaves the page blank. The
  // check has to stay below the hooks, since React requires the same hooks to run on every render.
  if (!liveToken || !serialNo) return null;

  return (
    <>
      <EzvizCameraView
        accessToken={liveToken}
        deviceSerial={serialNo}
        appKey={settings.ezvizAppKey}
        loadingWidget={<MutantVideoLoadingWidget />}
        onPlaySuccess={onCameraPlays}
        renewToken={() => model.renewToken(camera)}
      />
      <LinearGradient colors={['#00000000', '#00000080']} style={styles.bar}>
        <SoundButton isOn={isSoundOn} onPress={onVolumeTap} />
        <FullScreenButton isOn={isFullScreen} onPress={() => model.toggleFullscreen()} />
      </LinearGradient>
    </>
  );
}

interface SelectorProps {
  count: number;
  /**
   * Counted from zero, like the index given to onSelect; only the visible number and the
   * accessibility label add 1.
   */
  selected: number;
  onSelect: (index: number) => void;
}

/**
 * Keeps no selection of its own: a tap calls onSelect, and the highlight moves once the parent
 * passes a new selected. With a count of 3 the buttons read 1, 2, 3 and report 0, 1, 2.
 */
export const CameraSelector = ({ count, selected, onSelect }: SelectorProps) => (
  <View accessibilityRole="tablist" style={styles.selector}>
    {Array.from({ length: count }, (_, index) => {
      const isSelected = index === selected;
      const icon = isSelected
        ? R.assetsImagesBuildingSiteBuildingCurrentCameraIcon
        : R.assetsImagesBuildingSiteBuildingCameraIcon;
      return (
        <Pressable
          key={index}
          accessibilityRole="tab"
          accessibilityLabel={`摄像头 ${index + 1}`}
          aria-selected={isSelected}
          onPress={() => onSelect(index)}
          style={styles.camera}
        >
          {ImageUtil.loadAssetImage(icon, { width: w(18.5), height: w(19.5) })}
          <View style={[styles.badge, isSelected && styles.selectedBadge]}>
            <Text style={[styles.number, isSelected && styles.selectedNumber]}>{index + 1}</Text>
          </View>
        </Pressable>
      );
    })}
  </View>
);

/**
 * The badge's right and bottom offsets repeat the padding of a camera button, 5.5 and 12, which
 * puts it in the icon's lower right corner. The line height of the number equals the badge's
 * height of 10 to centre the digit. The selected styles come later in their arrays and so override
 * the colours.
 */
const styles = scaledStyles(() => ({
  bar: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    height: w(48),
    flexDirection: 'row',
    alignItems: 'flex-end',
    justifyContent: 'flex-end',
    gap: w(8),
  },

  selector: { position: 'absolute', bottom: 0, alignSelf: 'center', flexDirection: 'row' },
  camera: { paddingHorizontal: w(5.5), paddingVertical: w(12) },
  badge: {
    position: 'absolute',
    right: w(5.5),
    bottom: w(12),
    width: w(10),
    height: w(10),
    borderRadius: w(5),
    backgroundColor: AppColors.greyEE,
  },
  selectedBadge: { backgroundColor: AppColors.theme },
  number: {
    color: '#00000080',
    fontSize: sp(8),
    lineHeight: w(10),
    fontWeight: FontWeightExt.medium,
    textAlign: 'center',
  },
  selectedNumber: { color: AppColors.white },
}));
