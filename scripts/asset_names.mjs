import { mkdirSync, writeFileSync } from 'node:fs';
import { join, relative } from 'node:path';
import { format, resolveConfig } from 'prettier';

import { filesOf, PACKAGES, ROOT } from './asset_packages.mjs';

/** "assets/images/mine/ic_more1.png" becomes `assetsImagesMineIcMore1`. Only the first letter of each part changes. */
function constantName(path) {
  const [first, ...others] = path.replace(/\.\w+$/, '').split(/[/_]/);
  return first + others.map(it => it.charAt(0).toUpperCase() + it.slice(1)).join('');
}

/** Writes each package's constants of asset paths, and its map from a path to the bundled file. */
export async function writeNames() {
  for (const it of PACKAGES) {
    const files = filesOf(it);
    const first = files.filter(file => it.first.includes(file));
    const others = files.filter(file => !it.first.includes(file));
    if (it.names) await write(it, 'r.ts', nameTable(it, files));
    await write(it, 'asset_files.ts', fileMap(it, `register${it.title}Assets`, others));
    if (first.length > 0) await write(it, 'first_files.ts', fileMap(it, 'registerFirstAssets', first));
  }
}

function nameTable({ title, unnamed }, files) {
  const named = files.filter(file => !unnamed.test(file));
  return `/** The packaged files of the ${title}, named after their paths. */
export class R {
${named.map(file => `static readonly ${constantName(file)} = '${file}';`).join('\n')}
}`;
}

/** The app requests its ring tone without the leading "assets/". */
const askedFor = file => file.replace(/^assets\/(?=voice\/)/, '');

function fileMap({ name, home, code }, register, files) {
  const source = file => relative(join(ROOT, code), join(ROOT, home, file));
  const unusual = files.some(file => /\.(der|svga)$/.test(file));
  return `${unusual ? '/* eslint-disable @typescript-eslint/no-require-imports */\n' : ''}import { registerAssets } from '@/platform/app/assets';

export const ${register} = () =>
  registerAssets('${name}', {
    ${files.map(file => `'${askedFor(file)}': () => require('${source(file)}'),`).join('\n')}
  });`;
}

async function write({ code }, fileName, text) {
  const target = join(ROOT, code, fileName);
  const head = '// Written by `npm run names` from the folders of files.\n';
  mkdirSync(join(ROOT, code), { recursive: true });
  writeFileSync(target, await format(head + text, { ...(await resolveConfig(target)), filepath: target }));
}

if (process.argv[1] === import.meta.filename) await writeNames();
