/** The file extension of a URL in its original case; empty if there is none. */
export const suffixOfUrl = (url: string | null) => /\.([^./]+)$/.exec(url?.split('?')[0] ?? '')?.[1] ?? '';
