/** The keys of a room's group's custom information. */
export const EXTENSION = 'extensionArr';
export const LIVE_URL = 'liveUrl';

/** The anchor's side writes a list, brackets and all: "[0,0,1.2w,1,0,0,0,0,0,0,21]". The last field keeps its own. */
export function readExtension(text: string | null | undefined) {
  if (!text?.includes(',')) return null;
  const fields = text.split(',');
  return { viewers: fields[2], takesApplications: fields[3] === '1', shareType: fields[10] };
}

/** The line that a group's notice becomes; null for one that cannot be read. */
export function readNotice(text: string | null): string | null {
  if (!text) return '';
  try {
    const { type, content, title } = JSON.parse(text) as Record<string, unknown>;
    const words = (value: unknown) => (typeof value === 'string' ? value : '');
    if (type === 1) return words(content);
    return type === 2 ? `${words(title)}  查看详情` : null;
  } catch {
    return null;
  }
}
