import { files } from '@/platform/storage/files';

/** The folder of one file cache. */
export class VeskFileSystem {
  constructor(
    private readonly name: string,
    private readonly root: 'temporary' | 'documents',
  ) {}

  /**
   * The path of a file in this folder, which may lie in folders of its own; writing makes them. The names come from
   * other users and from web pages, so one that leads elsewhere is refused.
   */
  createFile(name: string): string {
    if (name.split('/').some(it => ['', '.', '..'].includes(it))) throw new Error(`No file name: ${name}`);
    return `${files[this.root]}/${this.name}/${name}`;
  }

  /** Makes a folder in this one; none for a blank name. */
  async createPath(path?: string | null): Promise<string | null> {
    if (!path?.trim()) return null;
    const folder = this.createFile(path);
    await files.makeFolder(folder);
    return folder;
  }
}
