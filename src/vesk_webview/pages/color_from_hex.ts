/** Used for colours that are not written with six hex digits. */
const FALLBACK = '#103580';

export function colorFromHex(text: string): string {
  const digits = text.toUpperCase().replaceAll('#', '');
  return /^[0-9A-F]{6}$/.test(digits) ? `#${digits}` : FALLBACK;
}
