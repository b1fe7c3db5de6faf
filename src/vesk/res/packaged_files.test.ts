/** @jest-environment node */
import { readdirSync, readFileSync, statSync } from 'node:fs';
import { basename, extname, join } from 'node:path';
import { inflateSync } from 'node:zlib';
import sharp from 'sharp';

import { findAsset } from '@/platform/app/assets';
import { registerBaseAssets } from '@/vesk_base/res/asset_files';
import { LOOPS } from '@/vesk_base/res/loops';
import { R as Base } from '@/vesk_base/res/r';
import { registerImAssets } from '@/vesk_im/res/asset_files';
import { R as Im } from '@/vesk_im/res/r';
import { registerWebviewAssets } from '@/vesk_webview/res/asset_files';
import { R as Webview } from '@/vesk_webview/res/r';

import { registerAppAssets } from './asset_files';
import { registerFirstAssets } from './first_files';
import { R } from './r';
import { readRegionList } from './region_list';

// Checks the packaged files on disk against the code that names and registers them. The five
// registrations run while the module loads, before any test body, so that findAsset has entries to
// look up. The tests then follow the generated names to their registrations and decoded contents,
// compare the SVGA files with their WebP loops, and bound the total size. The last test checks the
// structure of the region data.
registerFirstAssets();
registerAppAssets();
registerBaseAssets();
registerImAssets();
registerWebviewAssets();

/** The actual format of a file, found by decoding all of it. */
async function formatOf(file: string) {
  // sharp does not read SVGA, so the zlib stream is unpacked instead; damaged data makes
  // inflateSync throw, which rejects the promise and fails the test.
  if (file.endsWith('.svga')) return inflateSync(readFileSync(file)).length > 0 ? '.svga' : 'nothing';
  const image = sharp(file);
  // Metadata alone comes from the header, so the pixels are decoded first to make a file that was
  // cut short fail.
  await image.raw().toBuffer();
  return `.${(await image.metadata()).format}`;
}

it.each([
  ['the app', '', '.', R],
  ['the base', 'vesk_base', 'src/vesk_base', Base],
  ['the messages', 'vesk_im', 'src/vesk_im', Im],
  ['the web pages', 'vesk_webview', 'src/vesk_webview', Webview],
])(
  'each generated name of a file in %s leads to a file whose content matches its extension',
  async (_, packageName, home, names) => {
    const files = Object.entries(names as unknown as Record<string, string>);
    // An empty list would pass the loop and the format comparison unnoticed.
    expect(files).not.toEqual([]);
    for (const [name, path] of files) {
      expect(name.toLowerCase()).toBe(path.replace(/\.\w+$|[/_]/g, '').toLowerCase());
      // The path stands on both sides so that a failure shows which file has no entry.
      expect([path, findAsset(path, packageName)]).toEqual([path, expect.anything()]);
    }
    const formats = await Promise.all(files.map(([, path]) => formatOf(join(home, path))));
    expect(formats).toEqual(files.map(([, path]) => extname(path)));
  },
  60_000,
);

it('each SVGA animation has an animated WebP file, which phones show instead', async () => {
  const paths = [R, Base, Im].flatMap(it => Object.values(it as unknown as Record<string, string>));
  const names = paths.filter(it => it.endsWith('.svga')).map(it => basename(it, '.svga'));
  // This works in both directions: an SVGA file without a loop and a loop without an SVGA file
  // each make the sorted lists differ.
  expect(Object.keys(LOOPS).sort()).toEqual(names.sort());
  for (const name of names) {
    const { pages } = await sharp(`src/vesk_base/res/loops/${name}.webp`).metadata();
    expect([name, pages! >= 30]).toEqual([name, true]);
  }
});

it('derives names from paths by changing only the first letter of each part', () => {
  expect(R.assetsImagesDesignerSettleIcWindows).toBe('assets/images/designer_settle/ic_Windows.webp');
  expect(R.assetsImagesOrderDetailOrderSuccess).toBe('assets/images/orderDetail/order_success.png');
  expect(R.assetsImagesMineIcMore1).toBe('assets/images/mine/ic_more1.png');
  expect(R.assetsImagesHomeIcHomeLiveing).toBe('assets/images/home/ic_home_liveing.svga');
});

it('finds files that have no generated name', () => {
  expect(findAsset('voice/call_ring.m4a')).toBeDefined();
  expect(findAsset('assets/fonts/trv_font.ttf')).toBeDefined();
  expect(findAsset('lib/assets/expression/emoji_ok.png', 'vesk_im')).toBeDefined();
});

it('keeps the total size of all packaged files below 6 MB', () => {
  const modules = ['vesk_base/assets', 'vesk_base/lib', 'vesk_im/assets', 'vesk_im/lib', 'vesk_webview/lib'];
  const folders = ['assets', ...modules.map(it => `src/${it}`)];
  const sizes = folders.flatMap(folder =>
    readdirSync(folder, { recursive: true }).map(file => statSync(join(folder, String(file))).size),
  );
  // Without a start value, reduce throws on an empty list, so finding no files fails too.
  expect(sizes.reduce((sum, it) => sum + it)).toBeLessThan(6_000_000);
});

interface Region {
  id: number;
  name: string;
  children?: Region[];
}
it('the list of regions has a whole-city entry in each city, and contains each municipality as one city', () => {
  const provinces = readRegionList() as Region[];
  const cities = provinces.flatMap(it => it.children ?? []);
  // A city without children yields undefined, which differs from -2, so it is reported as well.
  expect(cities.filter(it => it.children?.[0]?.id !== -2)).toEqual([]);
  expect(provinces.find(it => it.name === '重庆')?.children?.map(it => it.name)).toEqual(['重庆市']);
  expect(cities.map(it => it.name)).toEqual(expect.arrayContaining(['北京市', '苏州市', '仙桃市']));
});
