import { type ReactNode, useState } from 'react';
import { Pressable, ScrollView, Text, View } from 'react-native';

import { h, scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { BackGuard } from '@/vesk_base/widgets/back_guard';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';

import { AppUpdatePlugin } from '../app/app_update_plugin';
import { R } from '../res/r';
import { AppTheme } from '../res/theme/app_theme';
import { UpdateViewModel } from '../view_model/update_view_model';

interface UpdateProps {
  remark: string;
  /** True if the user cannot continue with the old version. */
  isForced: boolean;
  close: () => void;
}

/** Downloads the new version and lets the system install it. */
export function UpdateDialog({ url, remark, isForced, close }: UpdateProps & { url: string | null }) {
  const [model] = useState(() => new UpdateViewModel());
  const update = async () => {
    if (!(await model.update(url))) return;
    // The user can cancel the system's installer, which must not skip a forced update.
    if (isForced) model.offerAgain();
    else close();
  };
  return (
    <BackGuard onWillPop={() => !isForced && !model.isDownloading}>
      <UpdateCard remark={remark}>
        <ProviderWidget
          model={model}
          builder={({ isDownloading, progress }) =>
            isDownloading ? (
              <ProgressBar value={progress} />
            ) : (
              <>
                {!isForced && <UpdateButton text="暂不升级" color={AppColors.grey99} onPress={close} />}
                <UpdateButton text="立即更新" color={AppColors.theme} onPress={() => void update()} />
              </>
            )
          }
        />
      </UpdateCard>
    </BackGuard>
  );
}

/** Sends the user to the App Store. */
export function UpdateIosDialog({ remark, isForced, close }: UpdateProps) {
  const update = () => {
    if (!isForced) close();
    AppUpdatePlugin.jumpAppStore();
  };
  return (
    <BackGuard onWillPop={() => !isForced}>
      <UpdateCard remark={remark}>
        <UpdateButton text="立即更新" color={AppColors.theme} onPress={update} />
      </UpdateCard>
    </BackGuard>
  );
}

const UpdateCard = ({ remark, children }: { remark: string; children: ReactNode }) => (
  <View style={styles.card}>
    {ImageUtil.loadAssetImage(R.assetsImagesUpdateIcUpdateHeader, { width: w(280), height: w(138) })}
    <View style={styles.content}>
      <Text accessibilityRole="header" style={styles.title}>
        新版本更新：
      </Text>
      <ScrollView style={styles.remark}>
        <Text style={AppTheme.grey6614Height16}>{remark}</Text>
      </ScrollView>
    </View>
    <View style={styles.buttons}>{children}</View>
  </View>
);

const UpdateButton = ({ text, color, onPress }: { text: string; color: string; onPress: () => void }) => (
  <Pressable
    accessibilityRole="button"
    style={({ pressed }) => [styles.button, pressed && styles.pressed]}
    onPress={onPress}
  >
    <Text style={{ fontSize: sp(16), color }}>{text}</Text>
  </Pressable>
);

const ProgressBar = ({ value }: { value: number }) => (
  <View
    role="progressbar"
    accessibilityLabel="下载进度"
    aria-valuemin={0}
    aria-valuemax={100}
    aria-valuenow={Math.round(value * 100)}
    style={styles.track}
  >
    <View style={[styles.bar, { width: `${value * 100}%` }]} />
  </View>
);

const styles = scaledStyles(() => ({
  content: { padding: w(20), gap: w(10) },
  title: { fontSize: sp(16), fontWeight: '600', color: AppColors.grey33 },
  remark: { maxHeight: h(200), flexGrow: 0 },
  card: { width: w(280), borderRadius: w(10), overflow: 'hidden', backgroundColor: AppColors.white },
  buttons: {
    height: w(48),
    paddingHorizontal: w(20),
    marginBottom: w(8),
    flexDirection: 'row',
    alignItems: 'center',
  },
  button: { flex: 1, height: '100%', alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: 0.7 },
  track: { height: w(4), borderRadius: w(2), flex: 1, overflow: 'hidden', backgroundColor: AppColors.greyEE },
  bar: { height: '100%', backgroundColor: AppColors.theme },
}));
