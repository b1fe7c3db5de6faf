/*
 * Replaces `formFile` with promises that the test resolves by file name, so it decides which file
 * is ready first. The form must keep the order of its parameters while the files inside one list
 * may swap.
 */
import { formFile } from '@/platform/storage/form_file';

import { convertToFormData } from './form_data';
import { UploadFileInfo } from './upload_file_info';

jest.mock('@/platform/storage/form_file');

test('keeps the order of the fields, and adds the files of a list in the order in which they are ready', async () => {
  const ready = new Map<string, (file: unknown) => void>();
  jest.mocked(formFile).mockImplementation((_, name) => new Promise(resolve => ready.set(name, resolve)));
  const files = ['/tmp/slow.png', '/tmp/quick.unknown'].map(path => new UploadFileInfo(path));
  const form = convertToFormData({ dir: 'user', files, n: 1 });

  // Lets the conversion get past `dir` and ask for both files; until then `ready` has no resolvers
  // to call.
  await new Promise(resolve => setTimeout(resolve));
  ready.get('quick.unknown')!('second');
  await Promise.resolve();
  ready.get('slow.png')!('first');
  expect([...((await form) as unknown as Iterable<unknown>)]).toEqual([
    ['dir', 'user'],
    ['files', 'second'],
    ['files', 'first'],
    ['n', '1'],
  ]);
  // Files are requested in list order, although they finish in reverse.
  expect(jest.mocked(formFile).mock.calls).toEqual([
    ['/tmp/slow.png', 'slow.png', 'image/png'],
    ['/tmp/quick.unknown', 'quick.unknown', 'application/octet-stream'],
  ]);
});

test('takes the MIME type from the file, not from the name under which it is sent', () => {
  expect(new UploadFileInfo('/tmp/small.jpg', 'plan.png').mimeType).toBe('image/jpeg');
});
