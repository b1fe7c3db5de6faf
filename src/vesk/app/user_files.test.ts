import { files } from '@/platform/storage/files';
import { browserFiles } from '@/platform/storage/testing_disk';

import { FileIndex } from '@/vesk_base/file/file_index';

import { dropUserFiles } from './user_files';

Object.defineProperty(navigator, 'storage', { value: browserFiles });

test("a user's files go, and the app's own stay", async () => {
  const { temporary, documents } = files;
  const hers = [
    `${temporary}/picked/17000000000000/kitchen.webp`,
    `${temporary}/17000000000004815162342.jpg`,
    `${temporary}/defaultCache/群沟通/视频/1700000000000.mp4`,
    `${documents}/1700000000000.wav`,
    `${documents}/download/订单详情/报价单.pdf`,
  ];
  const own = [
    `${temporary}/unpacked_ring.mp3`,
    `${documents}/MsgTemplate/user_message_template.json`,
    `${documents}/download/trv.apk`,
  ];
  for (const path of [...hers, ...own]) {
    const left = [new Uint8Array(1)];
    await files.write(path, async () => left.pop() ?? null);
  }

  const key = 'key';
  const index = new FileIndex('download');
  index.put({ key, relativePath: '订单详情/报价单.pdf', validTill: 0, eTag: null });

  await dropUserFiles();
  expect(index.get(key)).toBeNull();
  const left = [];
  for (const path of [...hers, ...own]) if ((await files.size(path)) !== null) left.push(path);
  expect(left).toEqual(own);
});
