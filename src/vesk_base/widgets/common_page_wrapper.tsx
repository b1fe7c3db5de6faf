/*
 * Takes the place of a page's content with a picture, a text and, if `onRetry` is given, a retry
 * button. The `state` decides the side effects: offline brings up a toast after the paint, and a
 * state other than empty subscribes `onRetry` to the return of the network. A reload can therefore
 * start from the button or from that event, and only the button limits how often.
 */
import { useEffect, useRef, useState } from 'react';
import { Pressable, Text, View } from 'react-native';

import { r, scaledStyles, sp, w } from '@/platform/screen';
import { afterPaint } from '@/platform/view/frame';

import { NetworkReturnedEvent } from '../event/network_returned_event';
import { AppColors } from '../res/app_colors';
import { vGap } from '../res/gaps';
import { R } from '../res/r';
import { ImageUtil } from '../utils/image_util';
import { ToastUtil } from '../utils/toast_util';
import { VeskApplication } from '../vesk_application';
import { ViewState } from '../view_model/view_state_model';

const RETRY_INTERVAL = 1000;
const RELEASE_DELAY = 80;

interface CommonPageWrapperProps {
  image: string;
  text: string;
  package?: string;
  /** Adds a retry button. */
  onRetry?: () => void;
  state: ViewState;
}

/** A picture and a text that replace the content of a page. Also shows a toast if the phone is offline. */
export function CommonPageWrapper({
  image,
  text,
  package: packageName,
  onRetry,
  state,
}: CommonPageWrapperProps) {
  // Depends on `state` alone, so a new text or picture while offline does not repeat the toast.
  useEffect(() => {
    if (state === ViewState.noNet)
      return afterPaint(() => ToastUtil.showNegativeToast('当前网络不可用，请检查您的网络配置'));
  }, [state]);

  // Reloads a failed or offline page when the network returns.
  useEffect(() => {
    // The result of `on` serves as the effect's cleanup. An `onRetry` that is a new function on
    // each render is subscribed anew each time.
    if (onRetry && state !== ViewState.empty)
      return VeskApplication.eventBus.on(NetworkReturnedEvent, onRetry);
  }, [onRetry, state]);

  return (
    <View style={styles.page}>
      {ImageUtil.loadAssetImage(image, { width: w(150), height: w(150), package: packageName })}
      {vGap(12)}
      <Text style={styles.text}>{text}</Text>
      {vGap(8)}
      {onRetry && <RetryButton onRetry={onRetry} />}
    </View>
  );
}

function RetryButton({ onRetry }: { onRetry: () => void }) {
  const [pressed, setPressed] = useState(false);
  // 0 lies far in the past for `Date.now()`, so the first press goes through.
  const lastRetry = useRef(0);

  const onPress = () => {
    setPressed(true);
    // `onPress` fires at the release, so the pressed colour is held for 80 ms from there. This
    // also happens for a press that is then ignored.
    setTimeout(() => setPressed(false), RELEASE_DELAY);
    // An ignored press does not move `lastRetry`, so steady tapping still gets through: of presses
    // at 0, 600 and 1200 ms, the first and the third retry. Exactly 1000 ms is still too early.
    if (Date.now() - lastRetry.current <= RETRY_INTERVAL) return;
    lastRetry.current = Date.now();
    onRetry();
  };

  return (
    <Pressable
      accessibilityRole="button"
      hitSlop={w(8)}
      onPress={onPress}
      style={[
        styles.button,
        {
          width: w(92),
          height: w(28),
          paddingHorizontal: w(12),
          borderRadius: r(14),
          backgroundColor: pressed ? '#35C4C419' : AppColors.theme,
        },
      ]}
    >
      {ImageUtil.loadAssetImage(R.libAssetsRefreshIcRefreshWhite, {
        width: w(16),
        height: w(16),
        package: 'vesk_base',
      })}
      <Text style={styles.buttonText}>刷新重试</Text>
    </Pressable>
  );
}

const styles = scaledStyles(() => ({
  text: { color: AppColors.grey99, fontSize: sp(13) },
  buttonText: { color: AppColors.white, fontSize: sp(11) },
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: AppColors.white },
  button: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
}));
