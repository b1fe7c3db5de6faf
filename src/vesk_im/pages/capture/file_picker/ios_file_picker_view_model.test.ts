/*
 * Tests how the picker's view model combines documents received in chats with ones from iCloud.
 * The platform picker, the file sizes and the toast are mocks, and a file has 1024 bytes unless a
 * test sets another size, so 5KB in the summary means five files.
 */
import { pickDocuments } from '@/platform/media/media_picker';
import { files } from '@/platform/storage/files';
import { LocalFileEntity } from '@/vesk_base/entity/local_file_entity';
import { VeskFileUtil } from '@/vesk_base/file/vesk_file_util';
import { ToastUtil } from '@/vesk_base/utils/toast_util';

import { IOSFilePickerViewModel } from './ios_file_picker_view_model';

jest.mock('@/platform/media/media_picker', () => ({ pickDocuments: jest.fn() }));
jest.spyOn(files, 'size').mockResolvedValue(1024);
const toast = jest.spyOn(ToastUtil, 'show').mockImplementation();

const stored = (name: string) => LocalFileEntity.fromJson({ fileLocPath: `/${name}`, size: 1024 });

test('allows five files, from the app and from iCloud together', async () => {
  const model = new IOSFilePickerViewModel();
  // The mock setter returns the mock itself, which is truthy, so && goes on to the pick.
  const pick = (...paths: string[]) =>
    jest.mocked(pickDocuments).mockResolvedValue(paths) && model.pickFromICloud();
  // The second x deselects the first, which leaves a, b, c and d.
  for (const name of 'abcdxx') model.selectFile(stored(name));
  // Both copies have the same name and size, so only the first counts and the total is 5.
  await pick('/1/plan.pdf', '/2/plan.pdf');
  model.selectFile(stored('e'));
  expect(toast).toHaveBeenCalledWith('最多只能选择5个文件');
  expect([model.summary, model.takePaths()]).toEqual([
    '已选:5KB(iCloud文件1个)',
    ['/a', '/b', '/c', '/d', '/1/plan.pdf'],
  ]);

  // A pick from iCloud may exceed the limit: the count reaches 6, and takePaths then refuses.
  await pick('/3/bill.pdf');
  expect([model.count, model.takePaths()]).toEqual([6, null]);
  model.resetChoose();
  expect([model.count, model.summary]).toEqual([0, '已选:0B']);
});

test('does not offer a document that has been deleted from the phone since', async () => {
  jest.spyOn(VeskFileUtil, 'getLocFileEntities').mockReturnValue(['old', 'new'].map(stored));
  jest.mocked(files.size).mockImplementation(async path => (path === '/old' ? null : 1024));
  const model = new IOSFilePickerViewModel();
  await model.getLocFileEntities();
  expect(model.locFileEntities.map(it => it.fileLocPath)).toEqual(['/new']);
});
