import { formFile } from '@/platform/storage/form_file';

import type { Params } from './options';
import { UploadFileInfo } from './upload_file_info';

/** Converts parameters to a form, in their order. The files of a list are added as soon as each one is ready. */
export async function convertToFormData(params: Params): Promise<FormData> {
  const form = new FormData();
  for (const [name, value] of Object.entries(params)) {
    const parts: unknown[] = [];
    await Promise.all([value].flat().map(async it => parts.push(await convert(it))));
    // On phones a file is `{ uri, name, type }`, which the types of `FormData` do not know.
    for (const part of parts) form.append(name, part as Blob);
  }
  return form;
}

const convert = (value: unknown) =>
  value instanceof UploadFileInfo
    ? formFile(value.filePath, value.fileName, value.mimeType ?? 'application/octet-stream')
    : value;
