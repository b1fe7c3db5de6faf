/*
 * Shows the entries of a `RollLiveViewModel` in a vertical pager and turns each into a room, a
 * replay, an end page or a loading view. Swiping reports the new index to the model's `reach`,
 * which may append entries, and the pager's count grows with them. The model also collects the ids
 * of ended lives and the lock on scrolling from events. The page claims the real-time engine when
 * it starts and gives it up when it is disposed.
 */
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppColors } from '@/vesk_base/res/app_colors';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { BaseState } from '@/vesk_base/widgets/base_state';
import { DarkBars } from '@/vesk_base/widgets/dark_bars';
import { Pager } from '@/vesk_base/widgets/pager/pager';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';

import { MediaType } from '../../../entity/live/roll_live_entity';
import { UpdateLiveConfigEvent } from '../../../event/live_event';
import { LiveReplayPage } from '../../replay/live_replay_page';
import { PubLiveTRTCManager } from '../co_stream/pub_live_trtc_manager';
import { LiveEndPage, LiveEndType } from '../live_end_page';
import { PubLivePage } from '../room/pub_live_page';
import { PubLivePlayerLoadWidget } from '../room/pub_live_player_load_widget';
import { hostNameOf, type PublicLiveArg } from '../room/public_live_arg';
import type { RollLivePageArg } from '../routes';
import { type FeedEntry, RollLiveViewModel } from './roll_live_view_model';

/** The feed of lives and replays, which the user swipes vertically. */
export class RollLivePage extends BaseState<{ arg: RollLivePageArg }> {
  private readonly model = new RollLiveViewModel(this.props.arg);

  override initState() {
    // Does nothing while the user is in a call. In that case the engine is claimed later, since
    // `enterRoom` calls `initRtc` again.
    PubLiveTRTCManager.instance.initRtc();
  }

  override dispose() {
    PubLiveTRTCManager.instance.destroy();
    super.dispose();
  }

  /**
   * Mounts an item only when the feed has come to rest on it, and shows the loading view until then. This way there is
   * only one player, and only one listener for the rooms' events, which do not name their room.
   */
  private itemWidget(index: number, isSettled: boolean) {
    // This may be a newer copy than the one at `index`, because a mixed list repeats its items. It
    // is undefined when no entry exists there.
    const entry = this.model.findLiveItem(index);
    if (entry?.item.mediaType === MediaType.live) return this.liveWidget(entry, isSettled);
    const video = entry?.item.mediaType === MediaType.replay && entry.item.roomVideoMediaVO;
    // Covers a missing entry, an unknown media type and a replay without its recording.
    if (!video) return null;
    return isSettled ? <LiveReplayPage video={video} /> : <PubLivePlayerLoadWidget />;
  }

  /**
   * `source` keeps the page and the type that the item was loaded with, and passes them on to the
   * room's argument.
   */
  private liveWidget({ item, ...source }: FeedEntry, isSettled: boolean) {
    const live = item.roomLiveMediaVO;
    if (!live) return null;
    // Checked before `isSettled`, so an ended live shows its end page even during a swipe. When
    // the current live ends, the model notifies, this branch replaces the mounted room, and later
    // copies of the same live are covered too, since the set holds ids.
    if (this.model.endedLiveIds.has(live.liveId)) {
      const arg = {
        hostName: hostNameOf(live),
        hostHeaderImg: live.anchor?.avatar ?? '',
        hostJobName: live.anchorJob ?? '',
        type: LiveEndType.public,
      };
      return <LiveEndPage arg={arg} />;
    }
    if (!isSettled) return <PubLivePlayerLoadWidget />;
    const { typeList, fromRouteName } = this.props.arg;
    return <CurrentLive arg={{ ...source, liveItem: item, typeList, fromRouteName }} />;
  }

  /**
   * `initialPage` is valid on the first build because the model's constructor has already appended
   * the opening page. Overscrolling at the end calls `reach` with the last index, which gives the
   * user a way to retry after a failed load, when no further page exists to swipe to.
   */
  override render() {
    return (
      <View style={styles.page}>
        <DarkBars />
        <ProviderWidget
          model={this.model}
          onModelReady={m => void m.initData()}
          builder={m => (
            <Pager
              axis="vertical"
              bounces
              count={m.items.length}
              initialPage={this.props.arg.index}
              scrollEnabled={m.canScroll}
              onPageChanged={index => void m.reach(index)}
              onOverscroll={edge => edge === 'end' && void m.reach(m.items.length - 1)}
              renderPage={(index, { isSettled }) => this.itemWidget(index, isSettled)}
            />
          )}
        />
      </View>
    );
  }
}

/** Fires the event that makes the room join its group, after the room has started to listen for it. */
function CurrentLive({ arg }: { arg: PublicLiveArg }) {
  // Reads the latest `arg` without making it a dependency of the effect, which would fire the
  // event again on each new `arg` object.
  const announce = useEffectEvent(() => {
    VeskApplication.eventBus.fire(new UpdateLiveConfigEvent(arg.liveItem));
  });
  // React runs the effects of children before those of their parent, so listeners that the room
  // adds in its own mount effects are in place by now.
  useEffect(() => announce(), []);
  return <PubLivePage arg={arg} />;
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: AppColors.black } });
