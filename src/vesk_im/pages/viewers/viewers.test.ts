/*
 * Tests the logic behind the picture and video viewers without rendering anything: revoking
 * pictures in a gallery, saving a picture, and the state of the video controls. Device functions
 * are mostly replaced by Jest spies, and the player by an object with just a `seekTo` mock. Many
 * tests gather several results in one array and compare them at once, so a failure shows them side
 * by side. Spies and fake timers last for one test and are undone after it.
 */
import { levels } from '@/platform/device/levels';
import { permissions } from '@/platform/device/permissions';
import type { BaseVideoPlayer } from '@/platform/media/base_video_player';
import { gallery } from '@/platform/media/gallery';
import { ToastUtil } from '@/vesk_base/utils/toast_util';

import { PhotoGalleryModel } from './photo_gallery_model';
import { PictureSaver } from './save_picture';
import { clockText, VideoPanelModel } from './video_panel_model';

// Runs after a failed test too, so its spies and fake clock do not leak into the next one.
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

// The columns are the revoked picture, the outcome, the remaining gallery and the index of the
// visible picture. Revoking `a` removes only the first of the two and moves c from index 2 to 1.
// `d` lies behind c, so the index stays. The visible c is veiled and keeps its place, and an
// unknown picture changes nothing.
it.each([
  ['a', 'removed', 'bcad', 1],
  ['d', 'removed', 'abca', 2],
  ['c', 'veiled', 'abcad', 2],
  ['x', 'unknown', 'abcad', 2],
])(
  'when picture %s of the gallery "abcad" is revoked while c is visible, it is %s and the gallery is %s',
  (url, outcome, left, index) => {
    // The model works on this very array, so the test can read the remaining pictures from it
    // afterwards.
    const images = [...'abcad'];
    const model = new PhotoGalleryModel(images, 2);
    // Array elements are evaluated from left to right, so `withdraw` has run before the gallery
    // and the index are read.
    expect([model.withdraw(url), images.join(''), model.index]).toEqual([outcome, left, index]);
    // The key of the visible picture must stay 2 even when its index changes: once `a` is gone, c
    // is at index 1 and `keys[1]` is 2. Keys move with their pictures.
    expect([model.keys[model.index], model.isWithdrawn]).toEqual([2, outcome === 'veiled']);
  },
);

// The columns are the ending, the answer to the permission request, what `gallery.save` does, and
// the expected message. The rejection is wrapped in a function so that the promise is created only
// when `save` is called; a promise rejected while the table is built would have no handler yet.
// Without permission `save` is not called, so that row needs no implementation.
it.each([
  ['saved', true, async () => ({ isSuccess: true, filePath: '' }), '已保存到：相册'],
  ['not accepted by the album', true, async () => ({ isSuccess: false, filePath: '' }), '保存失败'],
  ['lost to an error', true, () => Promise.reject(new Error()), '保存失败'],
  ['not permitted', false, undefined, '请到“设置”中开启相册权限'],
])(
  'shows one message and hides the loading overlay for a picture that is %s',
  async (_name, isAllowed, outcome, message) => {
    // Both kinds of toast go into one list, so a second message of either kind fails the test.
    const toasts: unknown[] = [];
    for (const kind of ['show', 'showNegativeToast'] as const)
      jest.spyOn(ToastUtil, kind).mockImplementation((...[text]) => void toasts.push(text));
    jest.spyOn(permissions, 'request').mockResolvedValue(isAllowed);
    const save = jest.spyOn(gallery, 'save').mockImplementation(outcome);
    let isCovered = false;
    // The callbacks only flip a flag, which must be false again in the end, whether saving
    // succeeds or not.
    const saver = new PictureSaver({
      showLoading: () => (isCovered = true),
      hideLoading: () => (isCovered = false),
    });
    // The second call starts before the first has finished. The pair must still produce one
    // message and, if permitted, one call of `gallery.save`.
    await Promise.all([saver.save('https://a/b.png?w=1'), saver.save('https://a/b.png?w=1')]);
    expect([toasts, isCovered]).toEqual([[message], false]);
    // The album gets the address without its query, here without `?w=1`.
    expect(save.mock.calls).toEqual(isAllowed ? [['https://a/b.png']] : []);
  },
);

describe('the controls of a video', () => {
  const seekTo = jest.fn();
  // `seekTo` is the only member of the player that the model uses, hence the cast from such a
  // small object.
  const panel = () => new VideoPanelModel({ seekTo } as unknown as BaseVideoPlayer);

  it('hide four seconds after the last drag on the progress bar', () => {
    // The fake clock must be in place before `toggle` starts the hide timer, or that timer would
    // run in real time.
    jest.useFakeTimers();
    const model = panel();
    // The controls start hidden, so this shows them and starts the four seconds.
    model.toggle();
    jest.advanceTimersByTime(3000);
    // Restarts the timer at 3000 ms, so the controls hide at 7000 ms and not at 4000. The fraction
    // in 1500.7 shows that `endSeek` truncates: the player gets 1500.
    model.dragSeek(1500.7);
    model.endSeek();
    // One millisecond short of the delay, so the controls must still be visible; the single
    // millisecond below hides them.
    jest.advanceTimersByTime(3999);
    expect([model.isHidden, seekTo.mock.calls]).toEqual([false, [[1500]]]);
    jest.advanceTimersByTime(1);
    expect(model.isHidden).toBe(true);
  });

  // 100 is exactly the middle of 200 and counts as the left half; 101 is the first whole number on
  // the right.
  it.each([
    [100, 'brightness'],
    [101, 'volume'],
  ] as const)(
    'a drag that starts at x = %i of 200 changes the %s, which is restored when the viewer closes',
    async (x, kind) => {
      const read = jest.spyOn(levels[kind], 'read').mockResolvedValue(0);
      const set = jest.spyOn(levels[kind], 'set').mockResolvedValue();
      const giveBack = jest.spyOn(levels[kind], 'giveBack').mockResolvedValue();
      const model = panel();
      // Queued only after the model exists, because its constructor already reads the volume once
      // and would use up the 0.3. The first drag then reads 0.3 and the second gets the default 0.
      read.mockResolvedValueOnce(0.3);
      // Moving down by 0.5 from 0.3 would give -0.2, which is clamped to 0. Moving up by 0.25 from
      // 0 gives 0.25.
      for (const way of [0.5, -0.25]) {
        await model.startLevelDrag(x, 200);
        model.dragLevel(way);
        model.endLevelDrag();
      }
      // Gives back 0.3, the value read by the first drag, and only once: the second drag finds the
      // level already recorded and does not overwrite it with 0. It also clears the timer that the
      // drags left running.
      model.dispose();
      expect([set.mock.calls, giveBack.mock.calls]).toEqual([[[0], [0.25]], [[0.3]]]);
    },
  );

  it('ignore the volume or brightness if the phone reports it after the finger was lifted', async () => {
    const model = panel();
    const reading = model.startLevelDrag(0, 200);
    // Ending the drag raises the model's drag counter while the reading is still pending. When the
    // value arrives, `startLevelDrag` sees that its number is outdated and leaves `held` alone.
    model.endLevelDrag();
    await reading;
    expect(model.held).toBeNull();
    // Stops the timer started by `startLevelDrag`, which would otherwise outlive the test.
    model.dispose();
  });

  it('write hours without a leading zero', () => {
    // 3,725,000 ms are 1 hour, 2 minutes and 5 seconds. Only the zero before the hour is dropped;
    // minutes keep theirs, as 01:05 shows.
    expect([0, 65_000, 3_725_000].map(clockText)).toEqual(['00:00', '01:05', '1:02:05']);
  });
});
