import { TextDecoder } from 'node:util';

import { md5 } from 'js-md5';

import { findAsset } from '@/platform/app/assets';
import { files } from '@/platform/storage/files';
import { browserFiles, disk } from '@/platform/storage/testing_disk';
import { SpUtil } from '@/vesk_base/utils/sp_util';

import staffTemplates from './assets/data/staff_message_template.json';
import userTemplates from './assets/data/user_message_template.json';
import { imContext, Role } from './im_context';
import { registerImAssets } from './res/asset_files';
import { VeskIMMsgTemplateApplication } from './vesk_im_msg_template_application';

Object.assign(globalThis, { TextDecoder });
Object.defineProperty(globalThis.navigator, 'storage', { value: browserFiles });

const path = `${files.documents}/MsgTemplate/user_message_template.json`;
const file = (version: unknown) => JSON.stringify({ version, type: {} });
const served = jest.fn();
const app = VeskIMMsgTemplateApplication.instance;
const settle = () => new Promise(resolve => setTimeout(resolve, 20));

beforeAll(() => SpUtil.getInstance());
beforeEach(async () => {
  disk.clear();
  disk.set('', null);
  await SpUtil.clear();
  imContext.role = Role.customer;
  served.mockReset();
  globalThis.fetch = async url => {
    const text = served(url) as string | null;
    return { ok: text !== null, arrayBuffer: async () => Buffer.from(text ?? '') } as unknown as Response;
  };
  await app.initMsgTemplate();
  await settle();
});

test('downloads newer templates, uses them, and still has them after a restart', async () => {
  expect(app.msgTypeTemplateMap).toMatchObject({ version: 1, group_customer_answer: {} });
  served.mockReturnValue(file(5));
  expect(await app.checkTemplateVersion(5, 'http://files/t', md5.base64(file(5)))).toBe(true);
  expect(served).toHaveBeenCalledWith('http://files/t');
  expect(app.msgTypeTemplateMap).toEqual({ version: 5, type: {} });

  const restarted = new VeskIMMsgTemplateApplication();
  await restarted.initMsgTemplate();
  await settle();
  expect(restarted.msgTypeTemplateMap).toEqual({ version: 5, type: {} });
});

test.each([
  ['is not newer', file(1), md5.base64(file(1))],
  ['has another digest', file(5), md5.base64(file(6))],
  ['is broken', '{', md5.base64('{')],
  ['cannot be downloaded', null, ''],
])('keeps the packaged templates if the newer file %s', async (_, text, digest) => {
  served.mockReturnValue(text);
  expect(await app.checkTemplateVersion(5, 'http://files/t', digest)).toBe(false);
  expect(app.msgTypeTemplateMap).toMatchObject({ version: 1 });
});

test('if the server has no newer version, downloads nothing, but no longer uses a stored file with another digest', async () => {
  disk.set(`${files.documents}`, null).set(`${files.documents}/MsgTemplate`, null).set(path, file(5));
  expect(await app.checkTemplateVersion(1, 'http://files/t', 'other')).toBe(true);
  expect(served).not.toHaveBeenCalled();
  await app.initMsgTemplate();
  await settle();
  expect(app.msgTypeTemplateMap).toMatchObject({ version: 1 });
});

test('the icons in the templates are all packaged with the app', () => {
  registerImAssets();
  const icons = JSON.stringify([userTemplates, staffTemplates]).match(/lib\/assets\/[^"]+/g)!;
  expect(icons.filter(it => !findAsset(it, 'vesk_im'))).toEqual([]);
});
