import { gallery } from './gallery';

const answer = (type: string, ok = true) =>
  (globalThis.fetch = jest.fn(async () => ({ ok, blob: async () => new Blob(['x'], { type }) }) as Response));

let saved: string[];
beforeEach(() => {
  saved = [];
  URL.createObjectURL = () => 'blob:picture';
  jest.spyOn(HTMLAnchorElement.prototype, 'click').mockImplementation(function (this: HTMLAnchorElement) {
    saved.push(`${this.href} ${this.download}`);
  });
});

test('saves an image under its own name, and sends no cookies to its host', async () => {
  const fetch = answer('image/webp');
  const result = await gallery.save('http://oss/dir/a.png?x-oss-process=image/format,webp');
  expect(result).toEqual({ isSuccess: true, filePath: 'a.png' });
  expect(saved).toEqual(['blob:picture a.png']);
  expect(fetch).toHaveBeenCalledWith(expect.anything(), { credentials: 'omit' });
});

test.each([
  ['an error', 'image/png', false],
  ['a web page', 'text/html', true],
])('rejects and saves nothing when the server answers with %s', async (_, type, ok) => {
  answer(type, ok);
  await expect(gallery.save('http://oss/a.png')).rejects.toThrow();
  expect(saved).toEqual([]);
});
