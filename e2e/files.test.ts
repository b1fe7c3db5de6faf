/*
 * Tests downloads and an upload on a gallery page. The size shown for the cache tells whether a
 * download was kept: it must grow only by the complete document, and return to zero after
 * clearing.
 */
import assert from 'node:assert/strict';
import { readFile, stat } from 'node:fs/promises';
import { join } from 'node:path';

import { root } from '../scripts/setup.mjs';
import { journey } from './harness';

const DOCUMENT = 'documents/quotation.pdf';
const PICTURE = join(root, 'src/vesk_base/lib/assets/toast/ic_toast_success.png');

journey('an incomplete download is discarded, a complete one opens', { user: 'anna' }, async phone => {
  const { page } = phone;
  const row = (title: string) => page.getByText(title, { exact: true }).locator('..');
  const download = async (title: string, end: string) => {
    await row(title).getByText('下载', { exact: true }).tap();
    await row(title).getByText(end).waitFor();
  };
  const { size } = await stat(join(root, 'sandbox/media', DOCUMENT));
  // Expects the size as the page formats it: 2048 bytes read "2.00K", and an empty cache "0.00B".
  const seeCache = async (bytes: number) => {
    await row('Cache').getByText('刷新').tap();
    await row('Cache')
      .getByText(bytes ? `${(bytes / 1024).toFixed(2)}K` : '0.00B')
      .waitFor();
  };

  await phone.open('/_gallery/files');
  phone.expectError(/ERR_CONTENT_LENGTH_MISMATCH/);
  await phone.spoil({ path: `/storage/${DOCUMENT}`, cut: true, times: 1 });
  await download('A document', '下载失败');
  await seeCache(0);
  // Without a length in the reply, the download must still complete and be kept.
  await phone.spoil({ path: `/storage/${DOCUMENT}`, noLength: true, times: 1 });
  await download('A document', '已下载 100%');
  await seeCache(size);
  const open = row('A document').getByText('打开');
  // The wait for the popup starts together with the tap, as a popup that opened earlier would be
  // missed.
  const [tab] = await Promise.all([page.waitForEvent('popup'), open.tap()]);
  await tab.close();

  const devTools = await page.context().newCDPSession(page);
  const { origin } = new URL(page.url());
  // `10 << 20` is 10,485,760 bytes, far too little for the 200 MB file. Its failure must leave the
  // cached document in place.
  await devTools.send('Storage.overrideQuotaForOrigin', { origin, quotaSize: 10 << 20 });
  await download('A file of 200 MB', '下载失败');
  await seeCache(size);

  await row('Cache').getByText('清理').tap();
  await seeCache(0);
  await open.tap();
  await phone.see('文件不存在!');
});

journey('a picked picture is uploaded unchanged', { user: 'anna' }, async phone => {
  await phone.open('/_gallery/files');
  const [chooser] = await Promise.all([
    phone.page.waitForEvent('filechooser'),
    phone.page.getByText('选择并上传').first().tap(),
  ]);
  await chooser.setFiles(PICTURE);
  const text = await phone.page.getByText(/"fileStatus":"success"/).innerText();
  // The group captures the URL from the reply shown on the page, and the file fetched from there
  // must equal the picture byte for byte.
  const reply = await fetch(/"fileUrl":"([^"]+)/.exec(text)![1]!);
  assert.deepEqual(Buffer.from(await reply.arrayBuffer()), await readFile(PICTURE));
});
