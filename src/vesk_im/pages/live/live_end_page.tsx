/*
 * Tells the user that a live is over, with the host's avatar, job and name, and offers two
 * controls that both run `goBack`. It is reached in two ways: the feed renders it in place of an
 * item, while `enterLiveEndPage` pushes it as a route that replaces the room. Leaving returns to
 * the page named in the argument if it is still open, and otherwise closes the current one.
 */
import { Pressable, Text, View } from 'react-native';

import { h, scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import type { AppRoute } from '@/vesk_base/router/app_route';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { BaseState } from '@/vesk_base/widgets/base_state';
import { DarkBars } from '@/vesk_base/widgets/dark_bars';

import { BackArrow, LiveBackground, LiveIMAvatarWidget } from './live_parts';
import type { LiveEndArg } from './routes';

/**
 * Here the value only selects the title: `public` has its own text, and anything else gets the one
 * for a private room.
 */
export enum LiveEndType {
  private = 1,
  public = 2,
}

/** Shown after a private room has closed, and in the feed in place of a live that has ended. */
export class LiveEndPage extends BaseState<{ arg: LiveEndArg }> {
  /** Replaces the page of a room, and closes the pages above it. */
  static enterLiveEndPage(room: AppRoute, params: LiveEndArg) {
    const stack = VeskApplication.routeObserver;
    // A room that the user has already left gets no end page, and `popUntil` is not run with a
    // route it could not find.
    if (!stack.isOpen(room)) return;
    // Compares the route object, not its name, so another room's page does not match. The room
    // must be on top before it is replaced.
    stack.popUntil(it => it === room);
    void NavigatorUtils.push('/live/liveEndPage', { params, replace: room });
  }

  /**
   * The feed passes no `goBackPath`, so there the page is closed.
   */
  private goBack() {
    const { goBackPath } = this.props.arg;
    const stack = VeskApplication.routeObserver;
    const isGoal = NavigatorUtils.withName(goBackPath ?? '');
    // The check that such a route is open gives `popUntil` a place to stop.
    if (goBackPath && stack.routes.some(isGoal)) stack.popUntil(isGoal);
    else this.close();
  }

  override render() {
    const { type, hostHeaderImg, hostJobName, hostName } = this.props.arg;
    return (
      <View style={styles.page}>
        <DarkBars />
        <LiveBackground />
        <BackArrow onPress={() => this.goBack()} />
        <Text style={styles.title}>
          {type === LiveEndType.public ? '直播已结束，感谢您的支持' : '视频沟通服务已结束，感谢您的支持'}
        </Text>
        <View style={styles.ring}>
          <LiveIMAvatarWidget userFaceUrl={hostHeaderImg} size={w(80)} />
        </View>
        <Text style={styles.host}>{`${hostJobName ?? ''}  ${hostName ?? ''}`}</Text>
        <Pressable accessibilityRole="button" style={styles.button} onPress={() => this.goBack()}>
          <Text style={styles.label}>返回</Text>
        </Pressable>
      </View>
    );
  }
}

/**
 * The avatar of `w(80)` has a radius of `w(40)`; the ring uses `w(41)` to leave room for its
 * border.
 */
const styles = scaledStyles(() => ({
  page: { flex: 1, alignItems: 'center' },
  title: { marginTop: h(200), fontSize: sp(18), color: AppColors.white },
  ring: { marginTop: w(48), borderWidth: 1, borderRadius: w(41), borderColor: AppColors.grey99 },
  host: {
    marginTop: w(14),
    paddingHorizontal: w(24),
    textAlign: 'center',
    fontSize: sp(13),
    color: AppColors.white,
  },
  button: {
    width: w(160),
    height: w(40),
    marginTop: w(64),
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: w(20),
    borderColor: '#FFFFFF66',
  },
  label: { fontSize: sp(15), color: AppColors.white },
}));
