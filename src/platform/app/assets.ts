import { Image } from 'react-native';

/** What the bundler makes of a packaged file. */
export type PackagedFile = number;

/** The app's own files go without a package name. */
const APP_PACKAGE = '';

const files = new Map<string, Record<string, () => PackagedFile>>();

/** Each package names its files once; a file is loaded when somebody asks for it. */
export function registerAssets(packageName: string, byPath: Record<string, () => PackagedFile>) {
  files.set(packageName, { ...files.get(packageName), ...byPath });
}

/** The packaged file behind a path, or nothing when the package has no such file. */
export function findAsset(path: string, packageName = APP_PACKAGE): PackagedFile | undefined {
  const load = files.get(packageName)?.[path];
  if (__DEV__ && !load) warnOfPackage(path, packageName);
  return load?.();
}

/** Nothing shows in the place of such a picture, which is easily overlooked. */
function warnOfPackage(path: string, asked: string) {
  const owner = [...files.keys()].find(it => files.get(it)![path]);
  if (owner !== undefined) console.warn(`"${path}" belongs to the package "${owner}", not to "${asked}".`);
}

export const allAssets = (): PackagedFile[] =>
  [...files.values()].flatMap(byPath => Object.values(byPath).map(load => load()));

/** How many times as wide as high a packaged picture is. */
export function assetRatio(file: PackagedFile | undefined): number | undefined {
  if (!file) return undefined;
  // Phones look a file up by its number; what a browser has is the address with the size.
  const { width, height }: { width?: number; height?: number } = Image.resolveAssetSource?.(file) ?? file;
  return width && height ? width / height : undefined;
}
