/*
 * Supplies the "Device" section of the gallery, where cameras, permissions, push, the app store,
 * audio focus and a repeated tap can be tried by hand. Each sample is a small component that calls
 * its plugin or recognizer directly. Results appear as a toast, as text in the sample or as the
 * effect on the device itself. `deviceSection` lists the samples with their titles.
 */
import { useMemo, useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { AudioManagerPlugin } from '@/audio_manager/audio_manager_plugin';
import { EzvizCameraView } from '@/ezviz_plugin/ezviz_camera_view';
import { EzvizPlugin } from '@/ezviz_plugin/ezviz_plugin';
import { sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { NTapGestureRecognizer } from '@/vesk_base/utils/n_tap_gesture_recognizer';
import { PermissionGroup, PermissionUtil } from '@/vesk_base/utils/permission_util';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';
import { VeskJpush } from '@/vesk_push/vesk_jpush';
import { VeskPush } from '@/vesk_push/vesk_push';

import { AppUpdatePlugin } from '../../app/app_update_plugin';
import { settings } from '../../config/settings';
import type { GallerySection } from './gallery_section';

/**
 * The handlers are spread onto the Pressable, so the same button serves for a tap with `onPress`
 * or for a hold with `onPressIn` and `onPressOut`. Callers pass only those they need.
 */
const Button = ({ text, ...actions }: { text: string } & Partial<Record<Action, () => void>>) => (
  <Pressable accessibilityRole="button" style={styles.button} {...actions}>
    <Text style={{ color: AppColors.theme, fontSize: sp(14) }}>{text}</Text>
  </Pressable>
);
type Action = 'onPress' | 'onPressIn' | 'onPressOut';

const Camera = ({ serial }: { serial: string }) => (
  <View style={[styles.picture, { height: w(200) }]}>
    <EzvizCameraView
      accessToken={`at.${serial}`}
      appKey={settings.ezvizAppKey}
      deviceSerial={serial}
      loadingWidget={<Text style={styles.loading}>正在连接</Text>}
    />
  </View>
);

/**
 * Opens a second camera with a different serial on a page of its own, to try how one camera view
 * follows another.
 */
const openAnotherCamera = () =>
  NavigatorUtils.pushRoute(
    'camera',
    () => (
      <>
        <VeskAppBar title="另一台摄像头" />
        <Camera serial="C20000002" />
      </>
    ),
    { transition: 'inFromRight' },
  );

/**
 * The position in the array is the direction sent to the plugin: 上 is 0, 下 is 1, 左 is 2 and 右 is
 * 3, so the order must not change. Touching a button starts the movement, and letting go sends the
 * same direction with `stop`. None of these plugin calls names a serial, so they do not say which
 * camera is meant.
 */
const SteeredCamera = () => (
  <>
    <Camera serial="C10000001" />
    <View style={styles.row}>
      {['上', '下', '左', '右'].map((text, direction) => (
        <Button
          key={text}
          text={text}
          onPressIn={() => void EzvizPlugin.setDirection(direction)}
          onPressOut={() => void EzvizPlugin.setDirection(direction, { stop: true })}
        />
      ))}
      <Button text="静音" onPress={() => void EzvizPlugin.closeSound()} />
      <Button text="出声" onPress={() => void EzvizPlugin.openSound()} />
      <Button text="另一台" onPress={openAnotherCamera} />
    </View>
  </>
);

const { camera, location, microphone, photos, storage } = PermissionGroup;
/**
 * The keys serve as button labels and as the start of the toast. `Object.entries` keeps their
 * order, so this line also sets the order of the buttons.
 */
const PERMISSIONS = { 相机: camera, 麦克风: microphone, 定位: location, 相册: photos, 存储: storage };

const Permissions = () => (
  <View style={styles.row}>
    {Object.entries(PERMISSIONS).map(([text, permission]) => (
      <Button
        key={text}
        text={text}
        onPress={async () => {
          // Reports only a granted permission; after a refusal this handler shows nothing.
          if (await PermissionUtil.request(permission)) ToastUtil.show(`${text}可用`);
        }}
      />
    ))}
  </View>
);

const Push = () => (
  <View style={styles.row}>
    <Button
      text="厂商推送"
      onPress={async () => {
        // Each press initialises push again with the same settings and then asks for the push
        // info, which is turned into JSON to fit in a toast.
        VeskPush.instance.init(settings.push);
        ToastUtil.show(JSON.stringify(await VeskPush.instance.getPushInfo()));
      }}
    />
    <Button
      text="绑定别名"
      onPress={() =>
        VeskJpush.instance.bindJpushAlias({
          jpushAlias: 'gallery',
          // The outcome of the binding arrives through these two callbacks: one gets the bound
          // alias, the other a message about the failure.
          bindAlias: alias => ToastUtil.show(`已绑定 ${alias}`),
          onUploadError: (_, message) => ToastUtil.show(message),
        })
      }
    />
    <Button text="解绑" onPress={() => void VeskPush.instance.unInitPush()} />
  </View>
);

function FiveTaps() {
  const [text, setText] = useState('快速点五次');
  // Each tap changes the text and so renders the component again. Without `useMemo`, that render
  // would create a new recognizer, and the count of taps in progress would be lost. The empty
  // dependency list is enough because React keeps `setText` the same.
  const recognizer = useMemo(
    () =>
      new NTapGestureRecognizer({
        maxN: 5,
        onNTap: () => setText('五次'),
        onNTapDown: (_, count) => setText(`第${count}次`),
        // Runs when the series breaks off early: with a count of 3, the text becomes '3次后停下'.
        onNTapCancel: count => setText(`${count}次后停下`),
      }),
    [],
  );
  return (
    <View {...recognizer.handlers}>
      <Text style={{ fontSize: sp(14), padding: w(12) }}>{text}</Text>
    </View>
  );
}

const OtherApps = () => (
  <View style={styles.row}>
    <Button text="应用商店" onPress={AppUpdatePlugin.jumpAppStore} />
    <Button text="音频焦点" onPress={() => void AudioManagerPlugin.requestAudioFocus()} />
  </View>
);

/**
 * The camera view is created only when its `build` is called, so importing this list starts no
 * connection.
 */
export const deviceSection: GallerySection = {
  title: 'Device',
  samples: [
    { title: 'Site camera', build: () => <SteeredCamera /> },
    { title: 'Permissions', build: () => <Permissions /> },
    { title: 'Push', build: () => <Push /> },
    { title: 'Hidden gesture', build: () => <FiveTaps /> },
    { title: 'Store and sound', build: () => <OtherApps /> },
  ],
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
  button: { padding: 8, borderRadius: 4, backgroundColor: '#35C4C41A' },
  picture: { backgroundColor: AppColors.black },
  loading: { color: AppColors.white },
});
