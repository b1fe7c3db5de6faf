/// <reference lib="dom.asynciterable" />
import type { Files } from './files_types';

/** Splits a path into the names of its folders and the last name. */
function split(path: string): [folders: string[], name: string] {
  const [, ...names] = path.split('/');
  return [names, names.pop()!];
}

async function folderAt(names: string[], create = false) {
  let folder = await navigator.storage.getDirectory();
  for (const name of names) folder = await folder.getDirectoryHandle(name, { create });
  return folder;
}

/** Returns the file as a browser's `File`, whose content stays on the disk until it is read. */
export async function openFile(path: string): Promise<File> {
  const [folders, name] = split(path);
  const handle = await (await folderAt(folders)).getFileHandle(name);
  return handle.getFile();
}

/** Folders in the private storage that browsers give to each site (OPFS). */
export const files: Files = {
  temporary: '/cache',
  documents: '/documents',
  library: null,
  size: path =>
    openFile(path).then(
      file => file.size,
      () => null,
    ),
  read: async path => new Uint8Array(await (await openFile(path)).arrayBuffer()),
  async list(path) {
    const folder = await folderAt([...split(path)].flat());
    const paths: string[] = [];
    for await (const name of folder.keys()) paths.push(`${path}/${name}`);
    return paths;
  },
  async makeFolder(path) {
    await folderAt([...split(path)].flat(), true);
  },
  async write(path, next) {
    const [folders, name] = split(path);
    const isNew = (await files.size(path)) === null;
    const folder = await folderAt(folders, true);
    const handle = await folder.getFileHandle(name, { create: true });
    // Writes to a temporary file, which replaces the old one on `close`.
    const target = await handle.createWritable();
    try {
      for (let chunk = await next(); chunk; chunk = await next()) await target.write(chunk as BufferSource);
      await target.close();
    } catch (error) {
      await target.abort().catch(() => {});
      if (isNew) await folder.removeEntry(name);
      throw error;
    }
  },
  async take(address, path) {
    const reader = (await fetch(address)).body!.getReader();
    await files.write(path, async () => (await reader.read()).value ?? null);
    URL.revokeObjectURL(address);
  },
  async delete(path) {
    const [folders, name] = split(path);
    await (await folderAt(folders)).removeEntry(name);
  },
  // This URL refers to a file on the disk and takes no memory, so it is never revoked.
  addressOf: async path => URL.createObjectURL(await openFile(path)),
};
