import { VeskApplication } from '@/vesk_base/vesk_application';

import { VideoMerchandiseApi } from '../../api/relation_api';
import { Data, SceneList } from '../../entity/panorama_entity';
import { FreshCommentCountEvent } from '../../event/web_events';
import { setWebModule } from '../../web_module';
import { PanoramaViewModel } from './panorama_view_model';

const onWebShowCommentClick = jest.fn();
const shop = { domain: '', session: () => '' };
setWebModule({ apiUrl: '', ownOrigins: [], shop, primaryColor: '', onWebShowCommentClick });
const loadGoods = jest.spyOn(VideoMerchandiseApi.prototype, 'start').mockReturnValue(new Promise(() => {}));
jest.useFakeTimers({ doNotFake: ['queueMicrotask'] });

const sceneList = [
  { id: 1, title: '客厅' },
  { id: 2, title: '厨房' },
];

function open({ showComment = false } = {}) {
  const run = jest.fn();
  const config = { url: '', appBar: true, statusBar: false, caseId: 7, textNum: 3, showComment };
  const model = new PanoramaViewModel(config, run);
  void model.initData();
  const say = (type: unknown, data: unknown) => model.onMessage(JSON.stringify({ type, data }));
  say('pano-data', { sceneList });
  say('scene-loaded', 1);
  return { model, run, say };
}

test('keeps the old scene until the web page confirms the new one', () => {
  const { model, run, say } = open();
  model.changeScene(null);
  model.changeScene(2);
  expect(run.mock.calls).toEqual([[expect.stringContaining('({"type":"request-change-scene","data":2})')]]);
  expect(model.sceneTitle).toBe('客厅');
  say('scene-loaded', 2);
  expect(model.sceneTitle).toBe('厨房');
});

test('loads the goods again, once, when the web page shows a scene after an outage', async () => {
  loadGoods.mockClear().mockResolvedValueOnce({ success: false } as never);
  const { model, say } = open();
  await jest.advanceTimersByTimeAsync(0);
  expect(loadGoods).toHaveBeenCalledTimes(1);

  const list = [{ id: 5 }];
  loadGoods.mockResolvedValueOnce({ success: true, result: { list } } as never);
  say('scene-loaded', 1);
  say('scene-loaded', 2);
  await jest.advanceTimersByTimeAsync(0);
  say('scene-loaded', 1);
  expect([loadGoods.mock.calls.length, model.goods]).toEqual([2, list]);
});

test.each([
  ['scene-loaded', '2'],
  ['pano-data', { sceneList: [{ id: 3.5 }] }],
  ['pano-data', { homeThumb: 'x' }],
  [1, null],
])('rejects a message of the type %j with the data %j, and changes nothing', (type, data) => {
  const { model, say } = open();
  expect(() => say(type, data)).toThrow();
  expect(model.sceneTitle).toBe('客厅');
});

test('opens the comments with the latest count of its own case, unless the page has closed', async () => {
  open({ showComment: true }).model.dispose();
  open({ showComment: true });
  VeskApplication.eventBus.fire(new FreshCommentCountEvent({ caseId: 7, commentCount: 4 }));
  VeskApplication.eventBus.fire(new FreshCommentCountEvent({ caseId: 8, commentCount: 99 }));
  await jest.advanceTimersByTimeAsync(400);
  expect(onWebShowCommentClick.mock.calls).toEqual([[7, 4]]);
});

test.each([
  ['https://pictures/a.jpg', 'https://pictures/a.jpg'],
  ['a.jpg', 'https://pano/home/a.jpg-fthu'],
])("resolves a scene's picture %s to %s", (pictureUrl, address) => {
  const data = Data.fromJson({ panoUrl: 'https://pano/', baseInfo: { preFileName: 'home' } });
  expect(data.getImageUrl(SceneList.fromJson({ pictureUrl }))).toBe(address);
});
