import { VeskFileUtil } from '@/vesk_base/file/vesk_file_util';

/** The file extension of a URL in its original case; empty if there is none. */
export const suffixOfUrl = (url: string | null) => /\.([^./]+)$/.exec(url?.split('?')[0] ?? '')?.[1] ?? '';

/**
 * The name under which a document is downloaded: its own without folders, or else that of its URL. Adds the URL's
 * extension if it is missing, since viewers recognise the type by it.
 */
export function documentName(fileName: string | null, url: string) {
  const name = (fileName ?? '').split(/[/\\]/).at(-1)!.trim();
  if (/^\.*$/.test(name)) return VeskFileUtil.getUrlFileName(url);
  const suffix = suffixOfUrl(url);
  const isComplete = !suffix || name.toLowerCase().endsWith(`.${suffix.toLowerCase()}`);
  return isComplete ? name : `${name}.${suffix}`;
}
