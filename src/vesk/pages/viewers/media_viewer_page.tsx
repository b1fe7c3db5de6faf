/*
 * Shows the pictures and videos of a list in a pager on a black page, with a title bar above and
 * an optional caption on each item. The page class creates one view model and hands it to
 * ProviderWidget, whose builder draws everything from that model. Swipes and presses on the play
 * button go back into the model, which holds the page index and the single player. Full-screen
 * state is not stored here: it is read from the controller of the current video, so it is false
 * while no video has been started.
 */
import { Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { BaseState } from '@/vesk_base/widgets/base_state';
import { DarkBars } from '@/vesk_base/widgets/dark_bars';
import { Pager } from '@/vesk_base/widgets/pager/pager';
import { ProviderWidget, useSelector } from '@/vesk_base/widgets/provider_widget';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';
import { ZoomPicture } from '@/vesk_base/widgets/zoom/zoom_picture';
import { VideoControlPanel } from '@/vesk_im/pages/viewers/video_control_panel';
import { ControlledVideoPlayer } from '@/video_controls/controlled_video_player';
import { FullScreenGuard } from '@/video_controls/full_screen_guard';
import { ImageButton } from '@/video_controls/image_button';

import { MediaType, type MediaViewerPageArgs } from '../../entity/viewers/media_entity';
import { R } from '../../res/r';
import { MediaViewerVM } from './media_viewer_vm';

/** A full-screen pager for the pictures and videos of a building site. */
export class MediaViewerPage extends BaseState<{ arg: MediaViewerPageArgs }> {
  /**
   * Built in a field initializer, so one model serves the page instance across all its renders,
   * and a later change of the arg prop does not reach it. The route has to be available already
   * while the instance is constructed, as the `!` only quiets the type check. The model passes
   * this one panel element to each controller that it creates.
   */
  private readonly model = new MediaViewerVM(this.props.arg, <VideoControlPanel />, this.route!);

  override render() {
    return <ProviderWidget model={this.model} builder={m => <Viewer model={m} />} />;
  }
}

/**
 * In full screen the title bar, the captions and the bottom inset go away, which leaves the whole
 * height to the video. Swiping is locked as well, because landing on another video page would make
 * the model dispose the playing controller. The guard is mounted only while a video exists, since
 * it needs that video's controller.
 */
function Viewer({ model }: { model: MediaViewerVM }) {
  const { bottom } = useSafeAreaInsets();
  const { args, isFullScreen, video } = model;
  return (
    <View style={[styles.page, { paddingBottom: isFullScreen ? 0 : bottom }]}>
      <DarkBars />
      {!isFullScreen && <TitleBar model={model} />}
      <Pager
        count={args.mediaList.length}
        initialPage={args.startIndex}
        scrollEnabled={!isFullScreen}
        onPageChanged={index => model.onPageChanged(index)}
        renderPage={index => <Item model={model} index={index} />}
      />
      {video && <FullScreenGuard controller={video.controller} />}
    </View>
  );
}

/**
 * The title is read through a selector, which follows a page change even though the model
 * announces that one with `refreshVM: false`. The index counts from 0 and the title from 1, so
 * index 2 of 5 items gives "3/5".
 */
const TitleBar = ({ model }: { model: MediaViewerVM }) => (
  <VeskAppBar title={useSelector(model, it => it.title)} backgroundColor={AppColors.black} />
);

/**
 * Draws one page of the pager. The `!!` turns an empty caption into `false`; a bare empty string
 * as a child of a View could make React Native complain about text outside a Text.
 */
function Item({ model, index }: { model: MediaViewerVM; index: number }) {
  const { mediaType, url, desc } = model.getEntity(index);
  const isVideo = mediaType === MediaType.Video;
  return (
    <>
      {isVideo ? <Video model={model} index={index} /> : <ZoomPicture address={url} />}
      {!!desc && !model.isFullScreen && (
        // Below a video, the caption takes its own space, or it would cover the controls.
        <View style={[styles.caption, !isVideo && styles.overPicture]}>
          <Text style={styles.desc}>{desc}</Text>
        </View>
      )}
    </>
  );
}

/**
 * The player appears only on the page whose index the model has stored with its controller; other
 * video pages show a play button. With videos at 1 and 2, starting 2 while 1 plays disposes the
 * first controller, and page 1 falls back to its button. Moving to a picture keeps the current
 * player, and returning to its video page starts it again from the beginning. The model's
 * constructor starts no video, so a viewer opened on a video can show the button first.
 */
function Video({ model, index }: { model: MediaViewerVM; index: number }) {
  if (model.video?.index === index) return <ControlledVideoPlayer controller={model.video.controller} />;
  return (
    <View style={styles.idle}>
      <ImageButton
        name="播放"
        image={R.assetsImagesVideoIcPlayReplay}
        size={56}
        onPress={() => model.switchVideo(index)}
      />
    </View>
  );
}

/**
 * The caption ignores touches, so that gestures on the strip where it lies over a picture still
 * reach the zoomable picture beneath. `overPicture` is added for pictures only and takes the
 * caption out of the layout flow.
 */
const styles = scaledStyles(() => ({
  page: { flex: 1, backgroundColor: AppColors.black },
  idle: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  caption: { height: w(60), paddingHorizontal: w(16), justifyContent: 'center', pointerEvents: 'none' },
  overPicture: { position: 'absolute', left: 0, right: 0, bottom: 0 },
  desc: { textAlign: 'center', fontSize: sp(14), color: AppColors.white },
}));
