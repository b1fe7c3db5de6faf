import { openFile } from './files.web';

export async function formFile(path: string, name: string, type: string): Promise<unknown> {
  return new File([await openFile(path)], name, { type });
}
