/** The extension of the file behind an address, as it is written; empty where it has none. */
export const suffixOfUrl = (url: string | null) => /\.([^./]+)$/.exec(url?.split('?')[0] ?? '')?.[1] ?? '';
