import { clamp } from '@/platform/clamp';
import { TrtcRoom } from '@/trtc_plugin/trtc_room';
import { SpUtil } from '@/vesk_base/utils/sp_util';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';

import { HostCloseSubStreamEvent } from '../../event/live_event';
import { imContext } from '../../im_context';

const GUIDE_SEEN = 'pri_live_remark_use_tag';
/** Milliseconds for which a mark is visible. Until then, the user cannot place another. */
const MARK_TIME = 3000;

/** Size of the view with the shared screen. If `isTurned`, the picture is rotated and its top edge is on the right. */
interface MarkArea {
  width: number;
  height: number;
  isTurned: boolean;
}

const fraction = (part: number, whole: number) => clamp(part / whole, 0, 1);

/** The user's marks on the host's shared screen. */
export class Marks extends ViewStateModel {
  /** The mark's distance from the picture's top left corner, as fractions of its width and height. */
  point: { dx: number; dy: number } | null = null;
  hasSeenGuide = SpUtil.getInt(GUIDE_SEEN) === 1;
  private timer?: ReturnType<typeof setTimeout>;

  initData() {
    this.on(HostCloseSubStreamEvent, () => this.clear());
    this.addStop(() => clearTimeout(this.timer));
  }

  mark(x: number, y: number, { width, height, isTurned }: MarkArea, colorTag: number | null) {
    if (this.point || !width || !height) return;
    const [dx, dy, aspectRatio] = isTurned
      ? [fraction(y, height), fraction(width - x, width), width / height]
      : [fraction(x, width), fraction(y, height), height / width];
    void TrtcRoom.sendCustomCmdMsg({
      userId: imContext.tid ?? '',
      dx: dx.toFixed(4),
      dy: dy.toFixed(4),
      colorTag,
      aspectRatio: aspectRatio.toFixed(4),
    });
    this.point = { dx, dy };
    this.timer = setTimeout(() => this.clear(), MARK_TIME);
    this.notifyListeners();
  }

  /** Position of the mark in the view. It stays on the same spot of the picture when that is rotated. */
  placeIn({ width, height, isTurned }: MarkArea) {
    if (!this.point) return null;
    const { dx, dy } = this.point;
    return isTurned ? { left: (1 - dy) * width, top: dx * height } : { left: dx * width, top: dy * height };
  }

  dismissGuide() {
    void SpUtil.putInt(GUIDE_SEEN, 1);
    this.hasSeenGuide = true;
    this.notifyListeners();
  }

  private clear() {
    clearTimeout(this.timer);
    this.point = null;
    this.notifyListeners();
  }
}
