import { readdirSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';

export const ROOT = join(dirname(fileURLToPath(import.meta.url)), '..');

/**
 * The packages with assets. `name` is the package's name for the asset loader, `home` the folder that paths are
 * relative to, `folders` the asset folders and `code` the folder of the generated files. `first` lists the assets of
 * the first page. Assets that match `unnamed` get no constant; with `names: false` none does.
 */
export const PACKAGES = [
  {
    name: '',
    title: 'App',
    home: '',
    folders: ['assets'],
    code: 'src/vesk/res',
    first: ['assets/images/splash/splash_logo.png'],
    unnamed: /^assets\/(?!images)/,
  },
  { name: 'vesk_base', title: 'Base' },
  { name: 'vesk_im', title: 'Im', unnamed: /\/expression\// },
  { name: 'vesk_webview', title: 'Webview', folders: ['lib/assets'] },
  { name: 'ezviz_plugin', title: 'Ezviz', folders: ['images'], names: false },
].map(it => ({
  home: `src/${it.name}`,
  code: `src/${it.name}/res`,
  folders: ['assets', 'lib/assets'],
  first: [],
  unnamed: /^$/,
  names: true,
  ...it,
}));

/** The paths of the assets that a package passes to the bundler. */
export function filesOf({ home, folders }) {
  const start = join(ROOT, home, '/').length;
  return folders
    .flatMap(folder => readdirSync(join(ROOT, home, folder), { recursive: true, withFileTypes: true }))
    .filter(it => it.isFile() && !/^\.|\.(json|md)$/.test(it.name))
    .map(it => join(it.parentPath, it.name).slice(start))
    .sort();
}
