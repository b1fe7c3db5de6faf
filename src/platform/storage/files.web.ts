/// <reference lib="dom.asynciterable" />
import type { Files } from './files_types';

/** The names on the way to a path, and the last one. */
function split(path: string): [folders: string[], name: string] {
  const [, ...names] = path.split('/');
  return [names, names.pop()!];
}

async function folderAt(names: string[], create = false) {
  let folder = await navigator.storage.getDirectory();
  for (const name of names) folder = await folder.getDirectoryHandle(name, { create });
  return folder;
}

/** The file as the browser knows it; its content stays on the disk until somebody reads it. */
export async function openFile(path: string): Promise<File> {
  const [folders, name] = split(path);
  const handle = await (await folderAt(folders)).getFileHandle(name);
  return handle.getFile();
}

/** Folders in the storage that the browser keeps for this site alone. */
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
    // Writes beside the file and takes its place when closed.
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
  // Such an address holds no content, so it may stay valid as long as the page.
  addressOf: async path => URL.createObjectURL(await openFile(path)),
};
