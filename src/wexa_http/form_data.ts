import { formFile } from '@/platform/storage/form_file';

import type { Params } from './options';
import { UploadFileInfo } from './upload_file_info';

/** Makes a form of the parameters, in their order. The files of one list stand as they were ready. */
export async function convertToFormData(params: Params): Promise<FormData> {
  const form = new FormData();
  for (const [name, value] of Object.entries(params)) {
    const parts: unknown[] = [];
    await Promise.all([value].flat().map(async it => parts.push(await convert(it))));
    // The types know only the browser's forms; a phone takes its own description of a file.
    for (const part of parts) form.append(name, part as Blob);
  }
  return form;
}

const convert = (value: unknown) =>
  value instanceof UploadFileInfo
    ? formFile(value.filePath, value.fileName, value.mimeType ?? 'application/octet-stream')
    : value;
