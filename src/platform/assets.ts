/** What the bundler makes of a packaged file. */
export type PackagedFile = number;

/** The app's own files go without a package name. */
export const APP_PACKAGE = '';

const files = new Map<string, Record<string, () => PackagedFile>>();

/** Each package names its files once; a file is loaded when somebody asks for it. */
export function registerAssets(packageName: string, byPath: Record<string, () => PackagedFile>) {
  files.set(packageName, { ...files.get(packageName), ...byPath });
}

/** The packaged file behind a path, or nothing when the package has no such file. */
export function findAsset(path: string, packageName = APP_PACKAGE): PackagedFile | undefined {
  return files.get(packageName)?.[path]?.();
}
