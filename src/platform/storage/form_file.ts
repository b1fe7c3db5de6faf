import { files } from './files';

/** Returns the file at `path` as a part of a form. It is read only when the form is sent. */
export async function formFile(path: string, name: string, type: string): Promise<unknown> {
  return { uri: await files.addressOf(path), name, type };
}
