/*
 * Shows the video player, its slider, texts with emoticons and links, and the comment bars.
 * Pressing a video's name pushes a route with its own Player, which creates its controllers and
 * disposes of them with itself. The comment bars and the list of posted comments share no props or
 * state: the list hears of comments through the application's event bus, so it works wherever it
 * is mounted, but misses what was posted before that.
 */
import { useEffect, useState } from 'react';
import { Pressable, Text, View } from 'react-native';

import { VideoPlayerController } from '@/platform/media/video_player';
import { w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { BaseState } from '@/vesk_base/widgets/base_state';
import { CustomSpecialTextSpanBuilder } from '@/vesk_im/widgets/special_text/custom_special_text_span_builder';
import { AliyunSlider } from '@/video_controls/aliyun_slider';
import { ControlledVideoController } from '@/video_controls/controlled_video_controller';
import { ControlledVideoPlayer } from '@/video_controls/controlled_video_player';

import { settings } from '../../config/settings';
import { KeyboardType, SendCommentEventBus } from '../../event/comments/comment_events';
import { AppTheme } from '../../res/theme/app_theme';
import { VeskVideoControls } from '../../widgets/video/vesk_video_controls';
import { CommentKeyboardWidget } from '../comments/comment_keyboard_widget';
import { VideoCommentPageStatusFactory } from '../comments/video_comment_page_status_factory';
import type { GallerySection } from './gallery_section';

/**
 * Button labels mapped to file names. They cover three picture shapes, two further formats and a
 * file meant to be absent.
 */
const VIDEOS = {
  竖屏: 'living_room.mp4',
  横屏: 'site_visit.mp4',
  方形: 'corner.mp4',
  HLS: 'corner.m3u8',
  FLV: 'living_room.flv',
  坏地址: 'missing.mp4',
};

class Player extends BaseState<{ file: string }> {
  /**
   * Field initialisers run right after the base constructor, so the props and the route must be
   * available by then. The `!` means that a Player has to be built inside a route, as the
   * pushRoute call below does.
   */
  private readonly player = new VideoPlayerController(
    `${settings.storageUrl}videos/${this.props.file}`,
    this.route!,
  );
  private controller?: ControlledVideoController;

  /**
   * The overlay refers to `this.controller` while that is still being constructed. This works
   * because the reference sits in a press handler, which runs after the assignment.
   */
  override initState() {
    this.controller = new ControlledVideoController({
      videoPlayerController: this.player,
      autoPlay: true,
      changeTargetRatio: 0.4,
      customControls: <VeskVideoControls />,
      overlay: (
        <Text
          accessibilityRole="button"
          style={[AppTheme.white16, { position: 'absolute', top: w(40), right: w(16) }]}
          onPress={() => this.controller!.transformVideoTexture()}
        >
          缩放
        </Text>
      ),
      rotatedOverlay: <Text style={[AppTheme.white16, { top: w(16), left: w(16) }]}>横着看</Text>,
    });
    // Assigning the field redraws nothing by itself; this call makes render run again with the
    // controller set.
    this.update();
  }

  /**
   * The wrapping controller goes first, since it was given the player and should not outlive it.
   * The player was created here, so it is released here as well.
   */
  override dispose() {
    this.controller?.dispose();
    this.player.dispose();
    super.dispose();
  }

  override render() {
    // Draws nothing as long as initState has not set the controller.
    return this.controller && <ControlledVideoPlayer controller={this.controller} />;
  }
}

function Slider() {
  const [value, setValue] = useState(30);
  // Records one drag: the start replaces the text and the end adds to it. Dragging from 30 to 55
  // gives 从30, then 从30到55. The end uses the updater form because the handler's own `story` may
  // date from a render before the drag began.
  const [story, setStory] = useState('');
  return (
    <View
      style={{ flexDirection: 'row', alignItems: 'center', gap: w(12), backgroundColor: AppColors.grey33 }}
    >
      <AliyunSlider
        value={value}
        bufferValue={80}
        max={100}
        activeColor={AppColors.theme}
        thumbColor={AppColors.white}
        bufferColor={AppColors.white}
        onChangeStart={it => setStory(`从${Math.round(it)}`)}
        onChanged={setValue}
        onChangeEnd={it => setStory(before => `${before}到${Math.round(it)}`)}
      />
      <Text style={{ color: AppColors.white }}>{`${Math.round(value)} ${story}`}</Text>
    </View>
  );
}

/**
 * Awkward input on purpose: an address that runs straight into a Chinese full stop, two emoticons
 * in a row, a bracketed word that is no emoticon, and markers followed by bracketed text, one of
 * them at the very end. The texts are also the keys below, so they must differ.
 */
const TEXTS = [
  '你好[微笑]，看http://abc。好的[OK][强]，[没有]这个表情',
  '#CTH#[12分钟未回复] 你好 #CTL#[1分钟未回复] ',
];

function Texts() {
  const [link, setLink] = useState('');
  // A pressed link arrives through setLink, the last argument of `build`, and is printed below the
  // texts.
  const spans = new CustomSpecialTextSpanBuilder({ recognizeLinks: true });
  return (
    <>
      {TEXTS.map(it => (
        <Text key={it} style={AppTheme.grey3316}>
          {spans.build(it, AppTheme.grey3316, setLink)}
        </Text>
      ))}
      <Text>{link && `打开${link}`}</Text>
    </>
  );
}

/** Lists the comments that the bars above have requested to post. */
function Posted() {
  const [comments, setComments] = useState('');
  // The arrow returns what `on` returns, and React calls that as the clean-up, so it has to be the
  // function that unsubscribes. With no dependencies there is one subscription per mount, whose
  // handler would see only the first `comments`; hence the updater form. Posting 好 to case 1 and
  // then to case 2 gives " 1:好 2:好".
  useEffect(
    () =>
      VeskApplication.eventBus.on(SendCommentEventBus, ({ caseId, content }) =>
        setComments(before => `${before} ${caseId}:${content}`),
      ),
    [],
  );
  return <Text>{comments}</Text>;
}

/** The video player and the comment bars. */
export const mediaSection: GallerySection = {
  title: 'Videos and comments',
  samples: [
    {
      title: 'Player',
      build: () => (
        <View style={{ flexDirection: 'row', gap: w(16) }}>
          {Object.entries(VIDEOS).map(([name, file]) => (
            <Pressable
              key={name}
              accessibilityRole="button"
              onPress={() => NavigatorUtils.pushRoute('/video', () => <Player file={file} />, {})}
            >
              <Text style={AppTheme.theme16}>{name}</Text>
            </Pressable>
          ))}
        </View>
      ),
    },
    { title: 'Slider', build: () => <Slider /> },
    { title: 'Texts', build: () => <Texts /> },
    { title: 'Comment bar of a video', build: () => <CommentKeyboardWidget caseId={1} /> },
    {
      title: 'Comment bar of a case',
      // Uses another caseId than the bar above, so that the list of posted comments can tell the
      // two apart.
      build: () => <CommentKeyboardWidget caseId={2} keyboardType={KeyboardType.CaseKeyboard} />,
    },
    { title: 'Posted', build: () => <Posted /> },
    {
      title: 'No comments',
      // Asks the factory directly for its empty view, with a count of 0 to match.
      build: () =>
        new VideoCommentPageStatusFactory({
          caseId: 3,
          commentCount: 0,
          keyboardType: KeyboardType.AllCommentKeyboard,
        }).fetchEmptyStatusWidget(),
    },
  ],
};
