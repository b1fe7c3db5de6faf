import fs from 'node:fs';
import { tmpdir } from 'node:os';
import { basename, dirname, extname, join } from 'node:path';

/** The phone's file system: a temporary folder of this machine. */
export const home = fs.mkdtempSync(join(tmpdir(), 'phone-'));

export const pathOf = (uri: string) => decodeURIComponent(uri.replace(/^file:\/\//, ''));

/** Files that other Android apps share, by their `content:` addresses. */
export const lent = new Map<string, { text: string; isPipe: boolean }>();

class Entry {
  uri: string;
  constructor(...parts: (string | Entry)[]) {
    this.uri = parts.map(it => (typeof it === 'string' ? it : it.uri)).join('/');
    if (!this.uri.startsWith('file://') && !lent.has(this.uri))
      throw new Error(`${this.uri} is no address of a file`);
  }
  get path() {
    return pathOf(this.uri);
  }
  get parentDirectory() {
    return new Directory(dirname(this.uri));
  }
  delete() {
    fs.rmSync(this.path, { recursive: true });
  }
}

/** The first bytes of every JPEG file. */
const JPEG = Buffer.from([0xff, 0xd8, 0xff]);

interface Creation {
  intermediates?: boolean;
  idempotent?: boolean;
  overwrite?: boolean;
}

/** Throws if the target exists, unless `overwrite` is set: CopyMoveStrategy.kt, FileSystemPath.swift. */
function makeWay(path: string, { overwrite = false }) {
  if (!overwrite && fs.existsSync(path)) throw new Error(`${path} exists already`);
}

class Directory extends Entry {
  create({ intermediates = false, idempotent = false }: Creation = {}) {
    if (!idempotent) makeWay(this.path, {});
    if (!fs.existsSync(this.path)) fs.mkdirSync(this.path, { recursive: intermediates });
  }
  list() {
    return fs.readdirSync(this.path).map(it => new Entry(this, encodeURIComponent(it)));
  }
}

/** An open file. Writing replaces the bytes at the offset and inserts nothing: FileSystemFileHandle.kt. */
class Handle {
  offset = 0;
  constructor(private readonly file: number) {}
  get size() {
    return fs.fstatSync(this.file).size;
  }
  readBytes(length: number) {
    const bytes = new Uint8Array(Math.max(0, Math.min(length, this.size - this.offset)));
    this.offset += fs.readSync(this.file, bytes, 0, bytes.length, this.offset);
    return bytes;
  }
  writeBytes(bytes: Uint8Array) {
    this.offset += fs.writeSync(this.file, bytes, 0, bytes.length, this.offset);
  }
  close() {
    fs.closeSync(this.file);
  }
}

class File extends Entry {
  /**
   * Android takes the file's extension from the content type of the reply, and returns a URI in which "+" and "@" are
   * not encoded (FileSystemDownload.kt).
   */
  static async downloadFileAsync(url: string, folder: Directory, { idempotent = false }: Creation = {}) {
    // Android rejects URLs with spaces, square brackets or "|" (UriTypeConverter.kt), and requests only http and https.
    if (!/^https?:[^ [\]|]+$/.test(url)) throw new Error(`Nothing can be fetched from ${url}`);
    const name = basename(new URL(url).pathname).replace(/%(2B|40)/g, decodeURIComponent);
    const file = new File(folder, url.includes('untyped') ? name.replace(/\.\w+$/, '.bin') : name);
    makeWay(file.path, { overwrite: idempotent });
    fs.writeFileSync(file.path, url.includes('screenshot') ? JPEG : url);
    return file;
  }
  get name() {
    return basename(this.path);
  }
  rename(name: string) {
    const uri = `${dirname(this.uri)}/${encodeURIComponent(name)}`;
    fs.renameSync(this.path, pathOf(uri));
    this.uri = uri;
  }
  get exists() {
    return fs.statSync(this.path, { throwIfNoEntry: false })?.isFile() ?? false;
  }
  get size() {
    return fs.statSync(this.path).size;
  }
  async bytes() {
    return new Uint8Array(Buffer.from(lent.get(this.uri)?.text ?? fs.readFileSync(this.path)));
  }
  async arrayBuffer() {
    return (await this.bytes()).buffer;
  }
  create({ intermediates = false, overwrite = false }: Creation = {}) {
    makeWay(this.path, { overwrite });
    if (intermediates) this.parentDirectory.create({ intermediates, idempotent: true });
    fs.writeFileSync(this.path, '');
  }
  open() {
    return new Handle(fs.openSync(this.path, 'r+'));
  }
  write(bytes: Uint8Array) {
    fs.writeFileSync(this.path, bytes);
  }
  /** Moving a shared file deletes it in the app that shares it: CopyMoveStrategy.kt. */
  async move(target: File, options: Creation = {}) {
    makeWay(target.path, options);
    if (lent.has(this.uri)) await this.copy(target, options);
    if (!lent.delete(this.uri)) fs.renameSync(this.path, target.path);
  }
  /** A pipe reports no size, so the copy is empty: Utilities.kt, copyFileViaChannel. */
  async copy(target: File, options: Creation = {}) {
    makeWay(target.path, options);
    target.write(lent.get(this.uri)?.isPipe ? new Uint8Array() : await this.bytes());
  }
}

const folder = (name: string) => {
  const it = new Directory(`file://${home}/${name}`);
  it.create({ intermediates: true });
  return it;
};

/** The mock of `expo-file-system`. */
export const fileSystem = {
  File,
  Directory,
  FileMode: {},
  Paths: {
    cache: folder('Library/Caches'),
    document: folder('Documents'),
    extname: (url: string) => extname(new URL(url).pathname),
  },
};

/** A copy of a file of the repository, as a picker or the camera returns one. */
export function copyOf(source: string) {
  const path = join(fs.mkdtempSync(join(home, 'taken-')), source.split('/').pop()!);
  fs.copyFileSync(join(__dirname, '..', source), path);
  return `file://${path}`;
}
