/*
 * Tests how a chat's pictures, videos, voice messages and cards are sent, restored and shown. The
 * view model runs against mocked uploads, downloads and media tools, and a handler on the
 * `easy_im` channel answers for the SDK. Single files go through `send`, which picks one with the
 * camera and returns its entry in the list; what reaches the SDK is recorded in `sent`. Tests of a
 * reopened chat set `history` and then replace the shared `model`. Covers, cards and sizes are
 * tested by calling their functions directly.
 */
import { MessageEntity, MessageStatusEnum as Status } from '@/easy_im/entity/message_entity';
import { CustomMessageNode } from '@/easy_im/entity/message_node';
import { mediaTools } from '@/platform/media/media_tools';
import { hearing } from '@/platform/media/sound/hearing';
import { VoicePlayer } from '@/platform/media/sound/voice_player';
import { registerChannelHandler } from '@/platform/native/channel';
import { files } from '@/platform/storage/files';
import { overlay } from '@/platform/view/overlay_host';
import type { CustomMessageFileEntity } from '@/vesk_base/entity/custom_message_file_entity';
import { VeskDownloadUtil } from '@/vesk_base/file/vesk_download_util';
import { VeskUploaderUtil } from '@/vesk_base/file/vesk_uploader_util';
import { SpUtil } from '@/vesk_base/utils/sp_util';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskLoading } from '@/vesk_base/widgets/loading/vesk_loading';

import { ChatMessageEntity } from '../../../entity/chat/chat_message_entity';
import { MessageSendingStatusEntity as Picked } from '../../../entity/chat/message_sending_status_entity';
import { CusMsgTemplateSideCardEntity } from '../../../entity/chat/template_card_entities';
import { imContext, Role } from '../../../im_context';
import { CusTemplateMsgParseUtil } from '../../../utils/cus_template_msg_parse_util';
import { SelectFilesUtil } from '../../../utils/files/select_files_util';
import { VeskIMApplication } from '../../../vesk_im_application';
import { VeskIMMsgTemplateApplication } from '../../../vesk_im_msg_template_application';
import { displaySizeOf } from '../item/picture_items';
import { calculateBubbleWidth } from '../item/voice_item';
import { cardOf } from './message_card';
import { fetchVideoCover, fetchVoice } from './message_files';
import { getImgUrl } from './message_kinds';
import { mediaOf } from './message_media';
import { SendChatViewModel } from './send_chat_view_model';

/**
 * Contents of the messages handed to the SDK, in sending order. The length also numbers their ids,
 * so emptying it before each test makes the first one `id 1` again.
 */
const sent: Record<string, unknown>[] = [];
const fault = jest.spyOn(ToastUtil, 'showNegativeToast').mockImplementation();
const size = jest.spyOn(files, 'size');
const store = jest.spyOn(VeskUploaderUtil, 'uploadFiles');
const download = jest.spyOn(VeskDownloadUtil.instance, 'download');
const cached = jest.spyOn(VeskDownloadUtil.instance, 'localFilePath');
const STORED = [
  { fileUrl: 'https://s/1', fileName: '1', videoThumbnailUrl: 'https://s/t' },
] as CustomMessageFileEntity[];

/**
 * A timer callback runs after the promise reactions already queued, so one call lets a chain of
 * resolved promises finish. Work that waits for a longer timer is not covered.
 */
const settle = () => new Promise(resolve => setTimeout(resolve));
const custom = (content: object, more = {}) =>
  MessageEntity.fromJson({ elemType: 2, node: CustomMessageNode.of(JSON.stringify(content)), ...more });
const voice = (soundUrl: string) =>
  new ChatMessageEntity({ messageEntity: custom({ type: 'sound_message', soundUrl }) });
let model: SendChatViewModel;
/** The SDK's history of the chat, newest first. */
let history: MessageEntity[] = [];

function open() {
  const chat = new SendChatViewModel({ userID: 'brask_1002', hasConversation: true });
  jest.spyOn(chat, 'getCurrentLive').mockResolvedValue();
  return chat;
}

async function send(picked: Picked) {
  jest.spyOn(SelectFilesUtil, 'camera').mockResolvedValue(picked);
  await model.sendImOfCamera();
  await settle();
  return model.list[0]!;
}

beforeAll(async () => {
  await SpUtil.getInstance();
  registerChannelHandler('easy_im', {
    invoke(method, { node }) {
      if (method === 'getHistoryMessageList') return history;
      // `data` is JSON text inside the node's JSON, hence the two parses. `push` returns the new
      // length, which gives `id 1`, `id 2` and so on.
      return method === 'sendMessage' && `id ${sent.push(JSON.parse(JSON.parse(String(node)).data))}`;
    },
  });
  Object.assign(imContext, { role: Role.customer, tid: 'brask_1001' });
});
beforeEach(() => {
  // Clears recorded calls but keeps implementations, so the defaults below have to be set again
  // for each test.
  jest.clearAllMocks();
  sent.length = 0;
  size.mockResolvedValue(9);
  store.mockResolvedValue(STORED);
  cached.mockResolvedValue(null);
  VeskIMApplication.instance.reset();
  void SpUtil.clear();
  model = open();
});

describe('sending', () => {
  const picture = () => Picked.image({ filePath: '/a.jpg', width: 4, height: 3, fileSize: 9 });

  test('pictures picked together are sent in their order, however long each upload takes', async () => {
    const uploads: (() => void)[] = [];
    store.mockImplementation(
      ([path]) =>
        new Promise((resolve, reject) =>
          uploads.push(() =>
            path === '/lost.jpg'
              ? reject(new Error('cut'))
              : resolve([{ ...STORED[0], fileName: path } as CustomMessageFileEntity]),
          ),
        ),
    );
    const picked = ['/1.jpg', '/lost.jpg', '/2.jpg', '/3.jpg'].map(filePath => Picked.image({ filePath }));
    jest.spyOn(SelectFilesUtil, 'sendImImgOfSelectImg').mockResolvedValue(picked);
    await model.sendImImgOfSelectImg();
    await settle();
    expect(uploads).toHaveLength(4);
    // Ends the uploads from the last to the first. /3.jpg and /2.jpg are ready early but must wait
    // for /1.jpg, and the failed /lost.jpg must not hold up those behind it.
    for (const end of uploads.reverse()) {
      end();
      await settle();
    }
    expect(sent.map(it => it.fileName)).toEqual(['/1.jpg', '/2.jpg', '/3.jpg']);
  });

  test('resending a failed upload uploads the file again, or shows an error if the file is gone', async () => {
    store.mockRejectedValueOnce(new Error('cut'));
    const echo = await send(picture());
    expect([echo.messageEntity.status, sent]).toEqual([Status.SendFail, []]);

    // A size of null stands for a file that no longer exists, so the message has to stay failed.
    size.mockResolvedValueOnce(null);
    await model.resendMessage(echo);
    expect([fault.mock.calls, echo.messageEntity.status]).toEqual([[['重发失败']], Status.SendFail]);

    // Two quick taps on resend must produce one message, which the exact comparison of `sent`
    // checks.
    await Promise.all([model.resendMessage(echo), model.resendMessage(echo)]);
    await settle();
    expect(sent).toEqual([
      {
        type: 'img_message',
        fileUrl: 'https://s/1',
        fileName: '1',
        localUrl: '/a.jpg',
        width: 4,
        height: 3,
        fileSize: 9,
      },
    ]);
  });

  describe('after the chat was closed and opened again', () => {
    // Replaces the SDK's history, newest first. `beforeEach` does not empty it, so each test here
    // calls this before `comeBack`.
    const keep = (...messages: object[]) => (history = messages.map(it => custom({}, it)));
    async function comeBack() {
      model.dispose();
      await settle();
      model = open();
      await model.initData();
      return model.list.map(it => it.messageEntity.msgID);
    }
    const now = () => Math.floor(Date.now() / 1000);

    test('a running upload continues and sends one message', async () => {
      let finish = () => {};
      store.mockReturnValue(new Promise(resolve => (finish = () => resolve(STORED))));
      const echo = await send(picture());
      keep({ msgID: 'later', timestamp: now() + 60 }, { msgID: 'earlier', timestamp: now() - 60 });
      // Until the SDK assigns an id, the message goes by its uuid. Its time puts it between the
      // two kept messages, about 60 seconds from each.
      expect(await comeBack()).toEqual(['later', echo.uuid, 'earlier']);
      finish();
      await settle();
      // The closed view model started this upload, yet its end has to update the entry in the new
      // one.
      expect(model.list.map(it => it.messageEntity.msgID)).toEqual(['later', 'id 1', 'earlier']);
      expect(sent).toHaveLength(1);
      // The message has been sent, so only the SDK stores it from now on.
      expect(await comeBack()).toEqual(['later', 'earlier']);
    });

    // Without a restart the app can still hold the failed message in memory. After the reset only
    // storage is left to restore it from.
    test.each([
      ['without a restart', () => {}],
      ['after a restart of the app', () => VeskIMApplication.instance.reset()],
    ])('a failed picture can be resent %s', async (_, restart) => {
      store.mockRejectedValueOnce(new Error('cut'));
      await send(picture());
      restart();
      keep({ msgID: 'later', timestamp: now() + 60 });
      await comeBack();
      const [, failed] = model.list;
      expect(failed!.messageEntity.status).toBe(Status.SendFail);
      await model.resendMessage(failed!);
      await settle();
      expect(sent).toMatchObject([{ fileUrl: 'https://s/1', localUrl: '/a.jpg' }]);
      expect(await comeBack()).toEqual(['later']);
    });

    test('the next user does not see the unsent picture', async () => {
      let fail = () => {};
      store.mockReturnValue(new Promise((_, reject) => (fail = () => reject(new Error('cut')))));
      await send(picture());
      // The logout comes before the upload fails. The late failure must not store the picture
      // again, or the next user would find it in the chat.
      VeskIMApplication.instance.reset();
      void SpUtil.clear();
      fail();
      keep();
      expect(await comeBack()).toEqual([]);
    });
  });

  test.each([
    ['the chat was closed', 1, () => model.dispose()],
    ['the user has logged out', 0, () => VeskIMApplication.instance.reset()],
  ])('an upload that ends after %s sends %i messages', async (_, count, leave) => {
    let finish = () => {};
    store.mockReturnValue(new Promise(resolve => (finish = () => resolve(STORED))));
    // The upload has to be still running when `leave` is called, or the case would prove nothing.
    expect((await send(picture())).isUploading).toBe(true);
    leave();
    finish();
    await settle();
    expect(sent).toHaveLength(count);
  });

  // 20 MB is 20 × 1024 × 1024 = 20,971,520 bytes. A video of exactly that size is sent as it is;
  // one more byte and it is compressed.
  test.each([
    [20_971_520, '/a.mp4'],
    [20_971_521, '/small.mp4'],
  ])(
    'a video of %i bytes is compressed to /small.mp4 only above 20 MB: the app sends %s',
    async (bytes, localUrl) => {
      // The 1999.7 milliseconds are cut to 1 whole second in `videoDuration`; rounding would give
      // 2.
      const video = { width: 4, height: 3, fileSize: 9, duration: 1999.7 };
      jest.spyOn(mediaTools, 'readVideo').mockResolvedValue({ ...video, path: '/a.mp4' });
      jest.spyOn(mediaTools, 'compressVideo').mockResolvedValue({ ...video, path: '/small.mp4' });
      size.mockResolvedValue(bytes);
      await send(Picked.video({ filePath: '/a.mp4' }));
      expect(sent).toMatchObject([
        { localUrl, videoDuration: 1, thumbnailUrl: 'https://s/t', orderId: null },
      ]);
    },
  );

  test('a toast says that a video will still be sent if its compression takes long', async () => {
    jest.spyOn(mediaTools, 'compressVideo').mockReturnValueOnce(new Promise(() => {}));
    size.mockResolvedValue(20_971_521);
    const notice = jest.spyOn(ToastUtil, 'show').mockImplementation();
    const layer = jest.spyOn(VeskLoading, 'show');
    await send(Picked.video({ filePath: '/a.mp4' }));
    expect(notice).not.toHaveBeenCalled();
    // Runs the overlay's callback by hand instead of waiting for its delay.
    layer.mock.lastCall![0]!.onLate!();
    expect(notice).toHaveBeenCalledWith('视频较长，压缩完成后会自动发送', expect.anything());
    // The mocked compression never ends and so cannot close the overlay, but a later test expects
    // `overlay.entries` to be empty.
    VeskLoading.hide();
  });

  test("only the user's own video shows its first frame, until a cover is uploaded", async () => {
    const takeFrame = jest.spyOn(mediaTools, 'takeFirstFrame').mockResolvedValue();
    const video = (content: object, self: boolean) =>
      new ChatMessageEntity({
        messageEntity: custom({ type: 'video_message', localUrl: '/a.mp4', ...content }, { self }),
      });
    // The `localUrl` in another user's message is a path on their phone, so it gives no frame
    // here.
    expect(await fetchVideoCover(video({}, false))).toBeNull();
    expect(await fetchVideoCover(video({ thumbnailUrl: 'https://s/t' }, true))).toBeNull();

    const echo = video({}, true);
    const covers = [await fetchVideoCover(echo), await fetchVideoCover(echo)];
    expect(takeFrame.mock.calls).toEqual([['/a.mp4', covers[0]]]);
    expect(covers[1]).toBe(covers[0]);
  });

  test('an unreadable video shows an error, and leaves neither a message nor the loading overlay', async () => {
    jest.spyOn(mediaTools, 'readVideo').mockRejectedValue(new Error('no video'));
    await send(Picked.video({ filePath: '/a.mp4' }));
    expect([fault.mock.calls, model.list, overlay.entries]).toEqual([[['视频异常']], [], []]);
  });
});

describe('messages of other users', () => {
  test('cannot refer to files on this device', () => {
    // The sender fills in both fields, and the receiving phone may have a file at the same path.
    const content = { type: 'img_message', fileUrl: 'file:///secret.jpg', localUrl: '/secret.jpg' };
    expect(mediaOf(custom(content))).toMatchObject({ url: null, localPath: null });
    expect(getImgUrl(custom(content))).toBeNull();
    expect(mediaOf(custom(content, { self: true })).localPath).toBe('/secret.jpg');
  });

  test('cannot disguise a program as a document', () => {
    // U+202E makes the text after it run from right to left, so this name would appear as
    // 合同kpa.pdf although the file is an APK.
    const { name } = mediaOf(custom({ type: 'file_message', fileName: '合同\u202Efdp.apk' }));
    expect(name).toBe('合同fdp.apk');
  });

  test.each(['"}],"url":"', '#L#', 'a\\', 'x${avatars}', '"${avatars}"', '${avatars}'])(
    'cannot change the structure of a card with the title %s',
    groupName => {
      VeskIMMsgTemplateApplication.instance.msgTypeTemplateMap = require('../../../assets/data/user_message_template.json');
      // The title is blanked because it is the one part that may differ from the card titled
      // `plain`. The avatars contain JSON punctuation as well.
      const shapeOf = (title: string) => {
        const params = { groupName: title, avatars: [',', '}],'], userId: 7 };
        const { body } = cardOf(custom({ type: 'single_service_team', params }));
        return body instanceof CusMsgTemplateSideCardEntity ? { ...body.toJson(), title: null } : null;
      };
      // A title must be a text. `${avatars}` is filled with a list, so there is no card.
      expect(shapeOf(groupName)).toEqual(groupName === '${avatars}' ? null : shapeOf('plain')!);
      // If no card could be built at all, the comparison above would still pass for the text
      // titles, with null on both sides.
      expect(shapeOf('plain')).not.toBeNull();
    },
  );
});

test('the card of a message is cached until new templates arrive', () => {
  const templates = VeskIMMsgTemplateApplication.instance;
  const notice = (content: string) => ({ hello: { template: 'notification', body: { content } } });
  const fill = jest.spyOn(CusTemplateMsgParseUtil, 'render');
  const message = custom({ type: 'hello', params: { name: '安娜' } });
  templates.msgTypeTemplateMap = notice('${name}');
  expect([cardOf(message).body, cardOf(message).body, fill.mock.calls.length]).toEqual(['安娜', '安娜', 1]);
  // A new map has to invalidate the cached card even though the message itself has not changed.
  templates.msgTypeTemplateMap = notice('${name}您好');
  expect(cardOf(message).body).toBe('安娜您好');
});

describe('voice messages', () => {
  test('only the last one tapped plays, even if an earlier one loads after it', async () => {
    const play = jest.spyOn(VoicePlayer.prototype, 'play').mockResolvedValue(true);
    // Resolves to the URL itself, so the argument of `play` shows which voice was played.
    download.mockImplementation(
      url => new Promise(resolve => setTimeout(resolve, url.endsWith('a') ? 30 : 0, url)),
    );
    const [a, b] = [voice('https://s/a'), voice('https://s/b')];
    // Three taps need two downloads. When a arrives after 30 ms, b has been tapped since, so a
    // must stay silent.
    await Promise.all([a, a, b].map(it => model.voices.toggle(it)));
    expect([download.mock.calls.length, play.mock.calls]).toEqual([2, [['https://s/b']]]);
    await model.voices.toggle(a);
    expect([a.isVoicePlaying, b.isVoicePlaying]).toEqual([true, false]);
    await model.voices.toggle(a);
    expect(a.isVoicePlaying).toBe(false);
  });

  test('a tap during a call plays none, and a toast says why', async () => {
    const hint = jest.spyOn(ToastUtil, 'show');
    const entry = voice('https://s/a');
    // Keeps a call active until the returned function runs. That happens before the checks, so a
    // failed check cannot leave the call on for later tests.
    const hangUp = hearing.play('call');
    await model.voices.toggle(entry);
    hangUp();
    expect([hint.mock.lastCall, entry.isVoicePlaying]).toEqual([['通话中，无法播放语音'], false]);
  });

  test.each([
    [9, '/old.wav'],
    [null, '/new.wav'],
  ])(
    'if the downloaded file /old.wav has the size %p (null: deleted), the app plays %s',
    async (bytes, path) => {
      // The cache can still return a path after the file was deleted, so the size has to show
      // whether it exists.
      cached.mockResolvedValue('/old.wav');
      size.mockResolvedValue(bytes);
      download.mockResolvedValue('/new.wav');
      expect(await fetchVoice(voice('https://s/a'))).toBe(path);
    },
  );

  test('the bubble grows with the duration, up to 40 seconds', () => {
    // From 2 to 10 seconds the width grows by 4 per second (144 to 176), then by 2.4 (212 at 25
    // seconds). That rate reaches 248 at 40 seconds, so 60 gives no more.
    expect([0, 1, 2, 10, 25, 60].map(calculateBubbleWidth)).toEqual([136, 136, 144, 176, 212, 248]);
  });
});

// The longer side shrinks to 140 and the other by the same factor, while a picture that already
// fits keeps its size. 60 × 3000 would be only 2.8 wide, so its width is raised to 36. A side of 0
// gives a square of 140.
test.each([
  [1000, 500, 140, 70],
  [500, 1000, 70, 140],
  [90, 60, 90, 60],
  [60, 3000, 36, 140],
  [0, 500, 140, 140],
])('a picture of %i × %i is shown with %i × %i', (width, height, shownWidth, shownHeight) => {
  expect(displaySizeOf({ width, height })).toEqual({ width: shownWidth, height: shownHeight });
});
