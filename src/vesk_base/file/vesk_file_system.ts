import { files } from '@/platform/storage/files';

/** The folder of one file cache. */
export class VeskFileSystem {
  constructor(
    private readonly name: string,
    private readonly root: 'temporary' | 'documents',
  ) {}

  /**
   * The path of a file in this folder or its subfolders. Throws for names such as "../x", which would lead out of the
   * folder: names come from other users and from web pages.
   */
  createFile(name: string): string {
    if (name.split('/').some(it => ['', '.', '..'].includes(it))) throw new Error(`No file name: ${name}`);
    return `${files[this.root]}/${this.name}/${name}`;
  }

  /** Creates a subfolder; null for a blank name. */
  async createPath(path?: string | null): Promise<string | null> {
    if (!path?.trim()) return null;
    const folder = this.createFile(path);
    await files.makeFolder(folder);
    return folder;
  }
}
