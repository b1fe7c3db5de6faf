import { useReducer, useRef, useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { CommonUtil } from '@/vesk_base/utils/common_util';
import { ScaleType } from '@/vesk_base/utils/image_util';
import { NetworkImageUtil } from '@/vesk_base/utils/network_image';
import { OnePress } from '@/vesk_base/utils/one_press';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { FreshCommentCountEvent } from '@/vesk_webview/event/web_events';

import { Global } from '../../config/global';
import type { ListVideo } from '../../entity/cases/design_video_entity';
import { CollectionEntity } from '../../entity/favorites/collection_entity';
import { R } from '../../res/r';
import { AppTheme } from '../../res/theme/app_theme';
import { LikeSaveManager } from '../../utils/like_save_manager';
import { askToSignIn } from '../../utils/when_signed_in';
import { Icon } from '../icon';
import { caseCard, titleLines } from './case_card_size';
import { HomeVideoItemWidget } from './home_video_item_widget';

/** Milliseconds within which a second tap is ignored. */
const TAP_WINDOW = 500;

interface Props {
  video: ListVideo;
  showLikeCount: boolean;
  showCollect: boolean;
  showCommentCount: boolean;
  bordered: boolean;
  onTap: () => void;
}

/** The card of a case in a waterfall. Missing fields are left out. */
export function HomeCaseListWidget({ video, bordered, showCollect, onTap, ...cover }: Props) {
  const lines = titleLines(video);
  return (
    <View style={[styles.card, bordered && styles.border]}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={video.name ?? '案例'}
        style={({ pressed }) => [styles.content, pressed && styles.pressed]}
        onPress={onTap}
      >
        <HomeVideoItemWidget video={video} {...cover} />
        <View style={styles.gap} />
        {lines > 0 && (
          <Text numberOfLines={lines} style={[styles.title, { height: lines * w(caseCard.lineHeight) }]}>
            {video.name}
          </Text>
        )}
        <View style={[styles.row, showCollect && { paddingRight: collectRoom(video) }]}>
          {video.authorAvatar && (
            <View style={styles.avatar}>
              {NetworkImageUtil.loadNetworkImage(video.authorAvatar, {
                width: w(18),
                height: w(18),
                useOriginImg: false,
                scaleType: ScaleType.scaleByWidth,
                targetWidth: 120,
              })}
            </View>
          )}
          <Text numberOfLines={1} style={[AppTheme.grey9911, styles.name]}>
            {video.authorNickname}
          </Text>
        </View>
      </Pressable>
      {showCollect && <CollectButton video={video} />}
    </View>
  );
}

/** The width that the author's row leaves free. There the collect button lies over the card, which is a button too. */
const collectRoom = ({ collectionCount }: ListVideo) =>
  w(34) + sp(6.5) * CommonUtil.transCommentNum(collectionCount).length;

function CollectButton({ video }: { video: ListVideo }) {
  const [, redraw] = useReducer((count: number) => count + 1, 0);
  const lastTap = useRef(-Infinity);
  const [press] = useState(() => new OnePress());
  const isCollected = !!video.isCollection && Global.isLoginUserAccount();

  const show = (marks: Pick<ListVideo, 'isCollection' | 'collectionCount'>) => {
    Object.assign(video, marks);
    redraw();
  };

  /** Updates the button optimistically, and rolls back if the server refuses. */
  const collect = async () => {
    const sinceLast = Date.now() - lastTap.current;
    lastTap.current = Date.now();
    if (sinceLast <= TAP_WINDOW) return;
    if (!Global.isLoginUserAccount()) return askToSignIn();

    const target = CollectionEntity.fromJson({
      authorId: video.braskId,
      bizType: 0,
      relationId: video.id,
      subBizType: video.parentType,
    });
    const { id: caseId, isCollection: wasCollected, collectionCount: count } = video;
    const isCollection = !wasCollected;
    const collectionCount = Math.max((count ?? 0) + (wasCollected ? -1 : 1), 0);
    show({ isCollection, collectionCount });
    if (!(await LikeSaveManager.updateCollectionApi(target, isCollection)))
      return show({ isCollection: wasCollected, collectionCount: count });
    ToastUtil.showPositiveToast(isCollection ? '收藏成功' : '收藏已取消');
    // Updates the case in all lists, even in this one, which may have reloaded. In a stale list, the next tap would
    // undo the change, since the server only offers a toggle.
    if (caseId !== null)
      VeskApplication.eventBus.fire(new FreshCommentCountEvent({ caseId, isCollection, collectionCount }));
  };

  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={isCollected ? '取消收藏' : '收藏'}
      aria-pressed={isCollected}
      style={({ pressed }) => [styles.collect, pressed && styles.pressed]}
      onPress={() => void press.run(collect)}
    >
      <Icon
        name={
          isCollected ? R.assetsImagesHomeIcHomeVideoCollection : R.assetsImagesHomeIcHomeVideoUncollection
        }
        size={16}
      />
      <Text style={AppTheme.grey9911}>{CommonUtil.transCommentNum(video.collectionCount)}</Text>
    </Pressable>
  );
}

const styles = scaledStyles(() => ({
  card: { flex: 1, overflow: 'hidden', borderRadius: w(8), backgroundColor: AppColors.white },
  border: { borderWidth: StyleSheet.hairlineWidth, borderColor: AppColors.greyEE },
  content: { flex: 1 },
  pressed: { opacity: 0.7 },
  gap: { height: w(8) },
  title: {
    ...AppTheme.grey3314Med,
    marginHorizontal: w(caseCard.padding),
    lineHeight: w(caseCard.lineHeight),
  },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: w(5),
    height: w(caseCard.footer),
    paddingLeft: w(10),
    paddingRight: w(10),
  },
  avatar: { overflow: 'hidden', borderRadius: w(9) },
  name: { flex: 1 },
  collect: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    flexDirection: 'row',
    alignItems: 'center',
    gap: w(3),
    height: w(caseCard.footer),
    paddingHorizontal: w(10),
  },
}));
