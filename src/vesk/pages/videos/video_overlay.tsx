/*
 * Draws the texts, goods and buttons that lie over a short video. The entity's service flags and
 * fields decide which parts appear, while changing numbers come from the marks that the model
 * keeps for the video. Goods arrive through a notifier after the overlay is built. Navigation,
 * comments and playback are left to the callbacks of the page. The back buttons and the shade are
 * separate components, because the page also places them outside the overlay.
 */
import { LinearGradient } from 'expo-linear-gradient';
import type { ComponentProps } from 'react';
import { Pressable, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { ValueNotifier } from '@/platform/emitter';
import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { CommonUtil } from '@/vesk_base/utils/common_util';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { charactersOf } from '@/vesk_base/utils/text_formatters';
import { useSelector } from '@/vesk_base/widgets/provider_widget';
import type { VideoMerchandise } from '@/vesk_webview/entity/case_panorama_entity';
import { GoodsStrip } from '@/vesk_webview/widgets/goods_strip';
import { useControlledVideo } from '@/video_controls/use_controlled_video';

import type { VideoEntity } from '../../entity/videos/video_entity';
import { R } from '../../res/r';
import { openProfile } from '../../utils/open_profile';
import { IconButton } from '../../widgets/icon';
import { ShareWidget } from '../../widgets/share/share_widget';
import {
  AuthorButton,
  ButtonColumn,
  CollectionButton,
  CommentButton,
  LikeButton,
  type MarksProps,
  ON_A_PICTURE,
  OVER_A_VIDEO,
} from '../cases/mark_buttons';
import { openCaseGoods } from '../cases/open_case_goods';
import type { VideoListPageVM } from './video_list_page_vm';

/**
 * Counted in the entries that `charactersOf` returns, without the dots.
 */
const LONGEST_NAME = 10;

interface Props {
  model: VideoListPageVM;
  video: VideoEntity;
  goods: ValueNotifier<VideoMerchandise[]>;
  onBack: () => void;
  onComments: () => void;
  /** Called for a tap on the texts. */
  onTap: () => void;
}

/**
 * A name of 12 characters becomes its first 10 and three dots; one of exactly 10 stays as it is.
 * The list is cut rather than the string, so the cut falls between two entries.
 */
const shorten = (name: string) => {
  const letters = charactersOf(name);
  return letters.length > LONGEST_NAME ? `${letters.slice(0, LONGEST_NAME).join('')}...` : name;
};

/** The texts and buttons over a short video. Touches between them reach the player's controls. */
export function VideoOverlay({ model, video, onBack, onComments, onTap, ...props }: Props) {
  const { top, bottom } = useSafeAreaInsets();
  // Subscribes to the notifier, so the strip appears when the goods arrive although the page does
  // not build a new overlay.
  const goods = useSelector(props.goods, it => it.value);
  const { designerService, viewService } = video.extraService;
  // The default turns a missing `braskId` into null, so the check below needs to know only one
  // kind of absence.
  const { braskId = null, designerAvatar, shareLinks } = video;
  // `marksOf` returns the same object for the same video id, so a remounted overlay continues with
  // the counters and likes it had before.
  const shared = { model, marks: model.marksOf(video) };
  const share = () =>
    ShareWidget.show('点击即可查看优秀设计案例哦~', video.thumbnailImg, video.videoName, shareLinks);
  // Without an author id the tap does nothing.
  const openAuthor = () => braskId !== null && openProfile(braskId, { canSendMessage: false });
  // Sharing needs links, the author button needs both its service and an avatar, and a
  // `commentNum` of -1 hides the comment button. `viewService` governs the viewers, the like
  // button and the collection button together.
  return (
    <>
      <VideoBackButton onPress={onBack} />
      {!!shareLinks && (
        <CornerButton
          label="分享"
          name={R.assetsImagesHomeIcHomeCaseDetailsWhiteShare}
          style={{ top: top + w(6), right: w(12) }}
          onPress={share}
        />
      )}
      <View style={[styles.foot, { bottom: bottom + w(60) }]}>
        <Pressable accessible={false} tabIndex={-1} style={styles.texts} onPress={onTap}>
          {viewService && <Viewers {...shared} />}
          <Text numberOfLines={3} style={styles.description}>
            {video.videoDescribe}
          </Text>
        </Pressable>
        <GoodsStrip
          goods={goods}
          shorten={shorten}
          nameColor={AppColors.white70}
          style={styles.goods}
          contentStyle={styles.tiles}
          onTap={id => openCaseGoods(id, video.videoId, braskId)}
        />
      </View>
      <View style={[styles.side, { bottom: bottom + w(120) }]}>
        <ButtonColumn>
          {designerService && !!designerAvatar && (
            <AuthorButton avatar={designerAvatar} onPress={openAuthor} />
          )}
          {viewService && <LikeButton {...shared} look={OVER_A_VIDEO} />}
          {viewService && <CollectionButton {...shared} look={OVER_A_VIDEO} />}
          {video.commentNum !== -1 && <CommentButton {...shared} onPress={onComments} />}
        </ButtonColumn>
      </View>
    </>
  );
}

function Viewers({ model, marks }: MarksProps) {
  // The selector ignores its argument and reads the marks instead. The marks announce their
  // changes through the model's `notifyListeners`, so subscribing to the model is what keeps this
  // number current.
  const count = useSelector(model, () => marks.values.viewCount);
  return (
    <View style={styles.badge}>
      {ImageUtil.loadAssetImage(R.assetsImagesHomeBrowerCountWhite, { width: w(10), height: w(8) })}
      <Text style={styles.viewers}>{`${CommonUtil.transCommentNum(count)}人正在浏览`}</Text>
    </View>
  );
}

/**
 * Exported for the loading and error views too, which show before the overlay exists. The safe
 * area inset is added to the offset, which keeps the button clear of a notch.
 */
export const VideoBackButton = ({ onPress }: { onPress: () => void }) => (
  <CornerButton
    label="返回"
    name={R.assetsImagesHomeIcHomeCaseDetailsWhiteBack}
    style={{ top: useSafeAreaInsets().top + w(6), left: w(12) }}
    onPress={onPress}
  />
);

/** The button that leaves the full screen of a rotated video. */
export const TurnedBackButton = ({ onPress }: { onPress: () => void }) => (
  <CornerButton
    label="返回"
    name={R.assetsImagesHomeIcHomeCaseDetailsWhiteBack}
    style={[styles.turned, { top: useSafeAreaInsets().top + w(6) }]}
    onPress={onPress}
  />
);

/**
 * The size is fixed and therefore left out of the props. The caller's style comes last, so it adds
 * the position and could override the base style.
 */
const CornerButton = ({ style, ...button }: Omit<ComponentProps<typeof IconButton>, 'size'>) => (
  <IconButton {...button} size={32} hitSlop={w(6)} style={[styles.corner, style]} />
);

/** A gradient between the video and its controls, which makes the white texts readable on a bright video. */
export function OverlayShade() {
  // The assertion requires a player above this component, which holds for the controls that the
  // page passes to its controller. The shade is left out while the video is rotated. Its black
  // deepens downwards to an opacity of 60 % (0x99 is 153 of 255).
  const isTurned = useSelector(useControlledVideo()!, it => it.isTurned);
  return (
    !isTurned && <LinearGradient colors={['#00000000', '#00000026', '#00000099']} style={styles.shade} />
  );
}

/**
 * `box-none` lets touches in the gaps of `foot` and `side` through to the controls while their
 * children still react. The shade takes no touches at all; otherwise its large area could block
 * the video below it.
 */
const styles = scaledStyles(() => ({
  shade: { position: 'absolute', left: 0, right: 0, bottom: 0, height: w(440), pointerEvents: 'none' },
  corner: { position: 'absolute' },
  turned: { right: w(8), borderRadius: w(6), backgroundColor: '#00000033' },
  side: { position: 'absolute', right: w(16), width: w(50), pointerEvents: 'box-none' },
  foot: { position: 'absolute', left: 0, right: 0, pointerEvents: 'box-none' },
  texts: { alignItems: 'flex-start', gap: w(10), width: w(257), marginLeft: w(16), cursor: 'auto' },
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: w(4),
    height: w(20),
    paddingHorizontal: w(8),
    borderRadius: w(4),
    backgroundColor: '#00000066',
  },
  viewers: { fontSize: sp(12), color: AppColors.white },
  description: { ...ON_A_PICTURE, fontSize: sp(17) },
  goods: { marginTop: w(20) },
  tiles: { paddingHorizontal: w(16) },
}));
