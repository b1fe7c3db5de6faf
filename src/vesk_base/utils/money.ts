/** An amount in fen as yuan with two digits behind the point: 1250 is "12.50". */
export const yuan = (fen: number | null | undefined) => ((fen ?? 0) / 100).toFixed(2);
