import { files } from '@/platform/storage/files';
import { browserFiles } from '@/platform/storage/testing_disk';
import { FileIndex } from '@/vesk_base/file/file_index';
import { SpUtil } from '@/vesk_base/utils/sp_util';

import { dropOldFiles, dropUserFiles } from './user_files';

Object.defineProperty(navigator, 'storage', { value: browserFiles });

async function write(paths: string[]) {
  for (const path of paths) {
    const left = [new Uint8Array(1)];
    await files.write(path, async () => left.pop() ?? null);
  }
}

async function among(paths: string[]) {
  const sizes = await Promise.all(paths.map(files.size));
  return paths.filter((_, index) => sizes[index] !== null);
}

test("deletes the user's files and keeps the app's own", async () => {
  const { temporary, documents } = files;
  const ofUser = [
    `${temporary}/picked/17000000000000/kitchen.webp`,
    `${temporary}/17000000000004815162342.jpg`,
    `${temporary}/1700000000000_0b5a.mp4`,
    `${temporary}/defaultCache/群沟通/视频/1700000000000.mp4`,
    `${documents}/1700000000000.wav`,
    `${documents}/unsent/17000000000004815162342/kitchen.webp`,
    `${documents}/download/订单详情/报价单.pdf`,
  ];
  const own = [
    `${temporary}/unpacked_ring.mp3`,
    `${documents}/MsgTemplate/user_message_template.json`,
    `${documents}/download/trv.apk`,
  ];
  await write([...ofUser, ...own]);

  const key = 'key';
  const index = new FileIndex('download');
  index.put({ key, relativePath: '订单详情/报价单.pdf', validTill: 0, eTag: null });

  await dropUserFiles();
  expect(index.get(key)).toBeNull();
  expect(await among([...ofUser, ...own])).toEqual(own);
});

test('deletes media older than a month, unless an unsent message still needs them', async () => {
  const { temporary, documents } = files;
  await SpUtil.getInstance();
  const now = 1_800_000_000_000;
  jest.spyOn(Date, 'now').mockReturnValue(now);
  const day = 24 * 3600 * 1000;
  const filesOf = (time: number) => [
    `${documents}/${time}.wav`,
    `${documents}/unsent/${time}4815162342/kitchen.webp`,
    `${temporary}/${time}_0b5a.mp4`,
    `${temporary}/picked/${time}0/kitchen.webp`,
    `${temporary}/defaultCache/群沟通/视频/${time}.mp4`,
  ];
  const unsent = `${documents}/${now - 40 * day}.wav`;
  await SpUtil.putObjectList('im_unsent_c2c_ben', [{ node: JSON.stringify({ path: unsent }) }]);
  const own = [`${documents}/download/trv.apk`, `${documents}/MsgTemplate/user_message_template.json`];
  const [old, young] = [filesOf(now - 31 * day), filesOf(now - 29 * day)];
  await write([...old, ...young, ...own, unsent]);

  await dropOldFiles();
  expect(await among([...old, ...young, ...own, unsent])).toEqual([...young, ...own, unsent]);
});
