import { files } from './files';

/** The file at `path` as a part of a form; its bytes are read only while the form goes out. */
export async function formFile(path: string, name: string, type: string): Promise<unknown> {
  return { uri: await files.addressOf(path), name, type };
}
