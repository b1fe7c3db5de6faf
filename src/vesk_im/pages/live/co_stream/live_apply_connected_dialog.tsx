/*
 * Draws the card that asks the user to accept or refuse co-streaming. It holds no state and sends
 * nothing: each button just calls its callback, and the system's back action is blocked by
 * `BackGuard`. Whoever opens the card must therefore close its route and act on the answer.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { Pressable, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { BackGuard } from '@/vesk_base/widgets/back_guard';

import { R } from '../../../res/r';
import { LiveBackground, LiveIMAvatarWidget } from '../live_parts';

interface Props {
  hostFaceUrl: string;
  /**
   * Called on each press of the accept button. The card stays on screen until its opener removes
   * it.
   */
  audioConnectCallBack: () => void;
  hangUpCallBack: () => void;
}

/** The anchor's invitation to co-stream. The user can close it only with an answer. */
export const LiveApplyConnectedDialog = ({ hostFaceUrl, audioConnectCallBack, hangUpCallBack }: Props) => (
  <BackGuard onWillPop={() => false}>
    <View style={styles.dialog}>
      <LiveBackground image={R.libAssetsLivePopBg} />
      <LiveIMAvatarWidget userFaceUrl={hostFaceUrl} size={w(72)} />
      <Text style={styles.question}>主播向您申请连麦...</Text>
      <Pressable accessibilityRole="button" onPress={audioConnectCallBack}>
        <LinearGradient
          colors={['#53D5CC', '#4FC9C9']}
          start={{ x: 0, y: 0.5 }}
          end={{ x: 1, y: 0.5 }}
          style={styles.button}
        >
          <Text style={styles.label}>接受连麦</Text>
        </LinearGradient>
      </Pressable>
      <Pressable accessibilityRole="button" style={[styles.button, styles.refuse]} onPress={hangUpCallBack}>
        <Text style={[styles.label, styles.red]}>拒接连麦</Text>
      </Pressable>
    </View>
  </BackGuard>
);

/**
 * `overflow` clips the background picture to the rounded corners. Both answers share `button` for
 * an equal size. The accept button puts it on the gradient inside the `Pressable`, while the
 * refuse button puts it on the `Pressable` itself and adds a border.
 */
const styles = scaledStyles(() => ({
  dialog: {
    width: w(255),
    height: w(288),
    alignItems: 'center',
    justifyContent: 'center',
    gap: w(14),
    overflow: 'hidden',
    borderRadius: w(12),
  },
  question: { marginBottom: w(12), fontSize: sp(16), color: AppColors.white },
  button: {
    width: w(199),
    height: w(39),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: w(20),
  },
  refuse: { borderWidth: 1, borderColor: AppColors.red3348 },
  label: { fontSize: sp(15), color: AppColors.white },
  red: { color: AppColors.red3348 },
}));
