/*
 * Opens the camera while the page can be seen, closes it otherwise, and shows either the live
 * preview or the shot just taken. Each lifecycle callback changes one reason for being hidden and
 * then lets `follow` decide. Accepting a shot closes the page with the model's result; discarding
 * it reopens the camera. The close button returns an empty result.
 */
import { Text, View } from 'react-native';

import type { LifecycleState } from '@/platform/app/app_life_types';
import { CameraPreview } from '@/platform/media/camera';
import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { BaseState } from '@/vesk_base/widgets/base_state';
import { DarkBars } from '@/vesk_base/widgets/dark_bars';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';

import { CameraButton } from './camera_button';
import { CameraCircleRecordButton } from './camera_circle_record_button';
import { CameraViewModel } from './camera_view_model';
import { ShotReview } from './shot_review';

/** Takes one photo or one short video, which is the result of the page. */
export class CameraPage extends BaseState {
  private readonly model = new CameraViewModel();
  /**
   * Separate reasons, since they can overlap. If the app comes back to the foreground while
   * another page still covers this one, `byPage` stays true and the camera stays closed.
   */
  private readonly hidden = { byPage: false, bySystem: false, forGood: false };

  private get isInSight() {
    return !Object.values(this.hidden).includes(true);
  }

  /**
   * No reason is set yet, so this first call opens the camera.
   */
  override initData() {
    this.follow({});
  }

  override didChangeAppLifecycleState(state: LifecycleState) {
    this.follow({ bySystem: state !== 'resumed' });
  }

  override didPushNext() {
    super.didPushNext();
    this.follow({ byPage: true });
  }

  override didPopNext() {
    super.didPopNext();
    this.follow({ byPage: false });
  }

  /**
   * `forGood` is never set back to false, so no later lifecycle event can reopen the camera of a
   * page that has been popped.
   */
  override didPop() {
    super.didPop();
    this.follow({ forGood: true });
  }

  override render() {
    return (
      <View style={styles.page}>
        <DarkBars />
        <ProviderWidget
          model={this.model}
          builder={model =>
            model.shot ? (
              <ShotReview
                shot={model.shot}
                isInSight={this.isInSight}
                onAnswer={isWanted => (isWanted ? this.close(model.result) : void model.retake())}
              />
            ) : (
              <CameraWidget model={model} onClose={() => this.close({})} />
            )
          }
        />
      </View>
    );
  }

  /**
   * Calling this again in the same state does no harm: `resume` does nothing while a camera is
   * open or a shot is shown.
   */
  private follow(change: Partial<CameraPage['hidden']>) {
    Object.assign(this.hidden, change);
    if (this.isInSight) void this.model.resume();
    else this.model.release();
    // `isInSight` belongs to the page, not to the model. With a shot on screen `resume` changes
    // nothing and notifies nobody, so without this call the video would not come back when the
    // page does.
    this.model.notifyListeners();
  }
}

/**
 * The key gives each camera a new preview, instead of handing a new controller to a mounted one.
 * The empty third cell balances the close button and so keeps the shutter in the centre.
 */
const CameraWidget = ({ model, onClose }: { model: CameraViewModel; onClose: () => void }) => (
  <>
    {model.camera && <CameraPreview key={model.cameraNumber} camera={model.camera} />}
    <View style={styles.top}>
      <CameraButton name="切换摄像头" onPress={() => void model.changeCamera()} />
    </View>
    <View style={styles.middle} />
    <View style={styles.bottom}>
      <Text style={styles.hint}>轻触拍照，长按摄像</Text>
      <View style={styles.buttons}>
        <View style={styles.cell}>
          <CameraButton name="关闭" onPress={onClose} />
        </View>
        <View style={styles.cell}>
          <CameraCircleRecordButton radius={w(32)} shutter={model.shutter} />
        </View>
        <View style={styles.cell} />
      </View>
    </View>
  </>
);

const styles = scaledStyles(() => ({
  page: { flex: 1, backgroundColor: AppColors.black },
  top: { flex: 1, alignItems: 'flex-end', justifyContent: 'center' },
  middle: { flex: 2 },
  bottom: { flex: 1, gap: w(28) },
  hint: { color: AppColors.white, fontSize: sp(14), textAlign: 'center' },
  buttons: { flexDirection: 'row' },
  cell: { flex: 1, alignItems: 'center' },
}));
