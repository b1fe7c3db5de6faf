import { Directory, File, FileMode, Paths } from 'expo-file-system';
import { Platform } from 'react-native';

import type { Files } from './files_types';

const addressOf = (path: string) => `file://${path.split('/').map(encodeURIComponent).join('/')}`;
const pathOf = ({ uri }: { uri: string }) => decodeURIComponent(uri.replace(/^file:\/\/|\/$/g, ''));
const fileAt = (path: string) => new File(addressOf(path));
const folderAt = (path: string) => new Directory(addressOf(path));

export const files: Files = {
  get temporary() {
    return pathOf(Paths.cache);
  },
  get documents() {
    return files.library ? `${files.library}/Application Support` : pathOf(Paths.document);
  },
  get library() {
    return Platform.OS === 'ios' ? files.temporary.replace(/\/[^/]*$/, '') : null;
  },
  async size(path) {
    const file = fileAt(path);
    return file.exists ? file.size : null;
  },
  read: path => fileAt(path).bytes(),
  list: async folder => folderAt(folder).list().map(pathOf),
  async makeFolder(path) {
    folderAt(path).create({ intermediates: true, idempotent: true });
  },
  async write(path, next) {
    const part = fileAt(`${path}.part`);
    part.create({ intermediates: true, overwrite: true });
    try {
      const handle = part.open(FileMode.WriteOnly);
      try {
        for (let chunk = await next(); chunk; chunk = await next()) handle.writeBytes(chunk);
      } finally {
        handle.close();
      }
      await part.move(fileAt(path), { overwrite: true });
    } catch (error) {
      if (part.exists) part.delete();
      throw error;
    }
  },
  async take(address, path) {
    const target = fileAt(path);
    target.parentDirectory.create({ intermediates: true, idempotent: true });
    const source = new File(address);
    if (!address.startsWith('content:')) return source.move(target, { overwrite: true });
    // A "content:" file belongs to another Android app, so it is copied and not moved.
    await source.copy(target, { overwrite: true });
    // Some apps deliver the file through a pipe, which has no size. expo-file-system then copies nothing (Utilities.kt,
    // copyFileViaChannel).
    if (!target.size) target.write(await source.bytes());
  },
  async delete(path) {
    const file = fileAt(path);
    if (file.exists) return file.delete();
    const folder = folderAt(path);
    // Without this check, `Directory.delete` would delete the folder's content as well.
    if (folder.list().length) throw new Error(`${path} is not empty`);
    folder.delete();
  },
  addressOf: async path => addressOf(path),
};
