import { Image } from 'react-native';

/** A packaged file, as `require` returns it. */
export type PackagedFile = number;

/** The app's own files have no package name. */
const APP_PACKAGE = '';

const files = new Map<string, Record<string, () => PackagedFile>>();

/** Registers the files of a package by their paths. Each file is loaded at its first use. */
export function registerAssets(packageName: string, byPath: Record<string, () => PackagedFile>) {
  files.set(packageName, { ...files.get(packageName), ...byPath });
}

/** Returns the packaged file with this path, or undefined if the package has none. */
export function findAsset(path: string, packageName = APP_PACKAGE): PackagedFile | undefined {
  const load = files.get(packageName)?.[path];
  if (__DEV__ && !load) warnOfPackage(path, packageName);
  return load?.();
}

/**
 * Logs a warning if the missing file exists in another package. Otherwise the mistake is easily overlooked, since
 * nothing shows in place of a missing image.
 */
function warnOfPackage(path: string, asked: string) {
  const owner = [...files.keys()].find(it => files.get(it)![path]);
  if (owner !== undefined) console.warn(`"${path}" belongs to the package "${owner}", not to "${asked}".`);
}

export const allAssets = (): PackagedFile[] =>
  [...files.values()].flatMap(byPath => Object.values(byPath).map(load => load()));

/** The aspect ratio of a packaged image: its width divided by its height. */
export function assetRatio(file: PackagedFile | undefined): number | undefined {
  if (!file) return undefined;
  // On phones the file is a number, by which React Native finds its size. In browsers it is an object that contains the
  // size.
  const { width, height }: { width?: number; height?: number } = Image.resolveAssetSource?.(file) ?? file;
  return width && height ? width / height : undefined;
}
