import { formFile } from '@/platform/storage/form_file';

import { convertToFormData } from './form_data';
import { UploadFileInfo } from './upload_file_info';

jest.mock('@/platform/storage/form_file');

test('a form keeps the order of its fields; the files of a list stand as they were ready', async () => {
  const ready = new Map<string, (file: unknown) => void>();
  jest.mocked(formFile).mockImplementation((_, name) => new Promise(resolve => ready.set(name, resolve)));
  const files = ['/tmp/slow.png', '/tmp/quick.unheard'].map(path => new UploadFileInfo(path));
  const form = convertToFormData({ dir: 'user', files, n: 1 });

  await new Promise(resolve => setTimeout(resolve));
  ready.get('quick.unheard')!('second');
  await Promise.resolve();
  ready.get('slow.png')!('first');
  expect([...((await form) as unknown as Iterable<unknown>)]).toEqual([
    ['dir', 'user'],
    ['files', 'second'],
    ['files', 'first'],
    ['n', '1'],
  ]);
  expect(jest.mocked(formFile).mock.calls).toEqual([
    ['/tmp/slow.png', 'slow.png', 'image/png'],
    ['/tmp/quick.unheard', 'quick.unheard', 'application/octet-stream'],
  ]);
});

test('a picture that has become a JPEG is sent as one, by whatever name', () => {
  expect(new UploadFileInfo('/tmp/small.jpg', 'plan.png').mimeType).toBe('image/jpeg');
});
