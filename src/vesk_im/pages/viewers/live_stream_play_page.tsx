import { StyleSheet, View } from 'react-native';

import { VideoPlayerController } from '@/platform/media/video_player';
import { AppColors } from '@/vesk_base/res/app_colors';
import { BaseState } from '@/vesk_base/widgets/base_state';
import { DarkBars } from '@/vesk_base/widgets/dark_bars';
import { ControlledVideoController } from '@/video_controls/controlled_video_controller';
import { ControlledVideoPlayer } from '@/video_controls/controlled_video_player';
import { FullScreenGuard } from '@/video_controls/full_screen_guard';

import { MessageRevokedEvent } from '../../event/message_event';
import type { VideoPreviewArg } from './routes';
import { VideoControlPanel } from './video_control_panel';
import { confirmWithdrawal } from './viewer_parts';

/** One video on the whole screen. */
export class LiveStreamPlayPage extends BaseState<{ arg: VideoPreviewArg }> {
  private controller?: ControlledVideoController;

  override initState() {
    const player = new VideoPlayerController(this.props.arg.url, this.route!);
    this.controller = new ControlledVideoController({
      videoPlayerController: player,
      autoPlay: true,
      underPages: 'rests',
      looping: false,
      customControls: <VideoControlPanel onBack={() => this.close()} />,
    });
    this.addStop(() => player.dispose());
    this.on(MessageRevokedEvent, event => void this.onRevoked(event));
    this.update();
  }

  override dispose() {
    this.controller?.dispose();
    super.dispose();
  }

  private async onRevoked({ mediaUrl, senderName }: MessageRevokedEvent) {
    if (mediaUrl !== this.props.arg.url) return;
    void this.controller?.pause();
    if (await confirmWithdrawal(senderName)) this.close();
  }

  override render() {
    const { controller } = this;
    return (
      <View style={styles.page}>
        <DarkBars />
        {controller && <ControlledVideoPlayer controller={controller} />}
        {controller && <FullScreenGuard controller={controller} />}
      </View>
    );
  }
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: AppColors.black } });
