/*
 * Shows videos in a vertical pager and owns the view model that its pages share. The model is
 * initialized through the provider and told of each page change, upon which it may append videos.
 * Its notifications rebuild the pager with the new count and with scrolling on or off.
 */
import { StyleSheet } from 'react-native';

import { AudioManagerPlugin } from '@/audio_manager/audio_manager_plugin';
import { LogUtil } from '@/platform/log_util';
import { AppColors } from '@/vesk_base/res/app_colors';
import { keepPageAwake } from '@/vesk_base/router/keep_page_awake';
import { BaseState } from '@/vesk_base/widgets/base_state';
import { DarkBars } from '@/vesk_base/widgets/dark_bars';
import { Pager } from '@/vesk_base/widgets/pager/pager';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';

import type { VideoListPageArgs } from '../../entity/videos/video_entity';
import { ControlledVideoItemPage } from './controlled_video_item_page';
import { VideoListPageVM } from './video_list_page_vm';

/** A vertical pager of short videos. Only the visible ones have a player. */
export class VideoListPage extends BaseState<{ args: VideoListPageArgs }> {
  /**
   * Created once from the first arguments; later arguments would not replace the list.
   */
  private readonly model = new VideoListPageVM(this.props.args);

  /**
   * The stop function returned by `keepPageAwake` is registered for the end of the page. A refused
   * audio focus is only logged, so it does not keep the pager from showing.
   */
  override initState() {
    this.addStop(keepPageAwake(this.route!));
    AudioManagerPlugin.requestAudioFocus().catch(error => LogUtil.v(error));
  }

  /**
   * `count` comes from the same list that `renderPage` indexes, which is why the lookup can assert
   * that a video exists.
   */
  override render() {
    return (
      <ProviderWidget
        model={this.model}
        onModelReady={model => void model.initData()}
        builder={model => (
          <>
            <DarkBars />
            <Pager
              axis="vertical"
              count={model.videoList.length}
              initialPage={this.props.args.startIndex}
              // The progress bar of a rotated video is dragged vertically, which would move the pager.
              scrollEnabled={!model.isTurned}
              style={styles.pager}
              onPageChanged={index => void model.pageChange(index)}
              renderPage={index => (
                <ControlledVideoItemPage model={model} entity={model.videoList[index]!} index={index} />
              )}
            />
          </>
        )}
      />
    );
  }
}

const styles = StyleSheet.create({ pager: { backgroundColor: AppColors.black } });
