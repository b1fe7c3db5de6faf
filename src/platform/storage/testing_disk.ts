/**
 * A fake disk for tests: the functions of expo-file-system and of the browsers' storage, over one map from paths to
 * contents. A folder has the content null.
 */
export const disk = new Map<string, string | null>([['', null]]);

/** Set this to make writing fail. */
export const faults = { isFull: false };

const parentOf = (path: string) => path.slice(0, path.lastIndexOf('/'));
const childrenOf = (folder: string) => [...disk.keys()].filter(it => it && parentOf(it) === folder);

function insist(condition: boolean, fault: string) {
  if (!condition) throw new Error(fault);
}

function append(text: string, bytes: Uint8Array) {
  insist(!faults.isFull, 'No space left');
  return text + Buffer.from(bytes).toString();
}

function makeFolders(path: string) {
  if (path) makeFolders(parentOf(path));
  insist(typeof disk.get(path) !== 'string', `${path} is a file`);
  disk.set(path, null);
}

function remove(path: string) {
  insist(disk.has(path), `${path} is missing`);
  insist(!childrenOf(path).length, `${path} is not empty`);
  disk.delete(path);
}

class PhoneEntry {
  readonly path: string;
  constructor(readonly uri: string) {
    this.path = decodeURIComponent(new URL(uri).pathname);
  }
  get parentDirectory() {
    return new PhoneFolder(parentOf(this.uri));
  }
  delete() {
    remove(this.path);
  }
}

class PhoneFolder extends PhoneEntry {
  override delete() {
    insist(disk.has(this.path), `${this.path} is missing`);
    for (const path of disk.keys()) if (`${path}/`.startsWith(`${this.path}/`)) disk.delete(path);
  }
  create() {
    makeFolders(this.path);
  }
  list() {
    insist(disk.get(this.path) === null, `${this.path} is no folder`);
    return childrenOf(this.path).map(it => new PhoneEntry(`file://${encodeURI(it)}`));
  }
}

class PhoneFile extends PhoneEntry {
  get exists() {
    return typeof disk.get(this.path) === 'string';
  }
  get size() {
    return disk.get(this.path)!.length;
  }
  async bytes() {
    return Buffer.from(disk.get(this.path)!);
  }
  create() {
    makeFolders(parentOf(this.path));
    disk.set(this.path, '');
  }
  open() {
    return {
      writeBytes: (bytes: Uint8Array) => disk.set(this.path, append(disk.get(this.path)!, bytes)),
      close() {},
    };
  }
  async move({ path }: PhoneFile) {
    insist(disk.get(parentOf(path)) === null, `${path} lies nowhere`);
    disk.set(path, disk.get(this.path)!);
    disk.delete(this.path);
  }
}

/** Replaces `expo-file-system`. */
export const phoneFiles = {
  File: PhoneFile,
  Directory: PhoneFolder,
  FileMode: {},
  Paths: { cache: { uri: 'file:///cache/' }, document: { uri: 'file:///documents/' } },
};

const folderHandle = (path: string): object => ({
  async getDirectoryHandle(name: string, { create = false } = {}) {
    if (create) makeFolders(`${path}/${name}`);
    insist(disk.get(`${path}/${name}`) === null, `${name} is no folder`);
    return folderHandle(`${path}/${name}`);
  },
  async getFileHandle(name: string, { create = false } = {}) {
    const file = `${path}/${name}`;
    if (create && !disk.has(file)) disk.set(file, '');
    insist(typeof disk.get(file) === 'string', `${name} is no file`);
    return fileHandle(file);
  },
  removeEntry: async (name: string) => remove(`${path}/${name}`),
  async *keys() {
    for (const child of childrenOf(path)) yield child.slice(path.length + 1);
  },
});

const fileHandle = (path: string) => ({
  getFile: async () =>
    // The `File` of the test environment cannot be read.
    Object.assign(new File([disk.get(path)!], path.slice(parentOf(path).length + 1)), {
      arrayBuffer: async () => Buffer.from(disk.get(path)!),
    }),
  async createWritable() {
    let text = '';
    return {
      write: async (bytes: Uint8Array) => void (text = append(text, bytes)),
      close: async () => void disk.set(path, text),
      abort: async () => {},
    };
  },
});

/** Replaces `navigator.storage`. */
export const browserFiles = { getDirectory: async () => folderHandle('') };
