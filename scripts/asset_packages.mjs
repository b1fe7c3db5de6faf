import { readdirSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';

export const ROOT = join(dirname(fileURLToPath(import.meta.url)), '..');

/**
 * Who brings files. `name` is what the loader is told, `home` the folder that paths start from, `folders` where the
 * files lie, `code` where the tables go. `first` names what the first page shows, `unnamed` matches the files
 * that are found by other means than a constant, and `names: false` stands for a package without constants.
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

/** The paths of the files that a package hands to the bundler as they are. */
export function filesOf({ home, folders }) {
  const start = join(ROOT, home, '/').length;
  return folders
    .flatMap(folder => readdirSync(join(ROOT, home, folder), { recursive: true, withFileTypes: true }))
    .filter(it => it.isFile() && !/^\.|\.(json|md)$/.test(it.name))
    .map(it => join(it.parentPath, it.name).slice(start))
    .sort();
}
