/** The keys of the custom fields of a room's group. */
export const EXTENSION = 'extensionArr';
export const LIVE_URL = 'liveUrl';

/**
 * Parses a list like "[0,0,1.2w,1,0,0,0,0,0,0,21]", which the anchor's app writes. The last field keeps its bracket.
 */
export function readExtension(text: string | null | undefined) {
  if (!text?.includes(',')) return null;
  const fields = text.split(',');
  return { viewers: fields[2], takesApplications: fields[3] === '1', shareType: fields[10] };
}

/** The text to show for a group's notice; null if its format is unknown. */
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
