import { realText } from './real_text';

/** An amount in fen as yuan with two decimals: 1250 is "12.50". */
export const yuan = (fen: number | null | undefined) => ((fen ?? 0) / 100).toFixed(2);

/** Removes floating-point errors from amounts that the servers have added up: 0.30000000000000004 becomes 0.3. */
export const exact = (amount: number) => Number(amount.toPrecision(15));

/** An amount in yuan as the servers write it: 89 is "89.0". */
export const yuanAsSent = (amount: number) => realText(exact(amount));
