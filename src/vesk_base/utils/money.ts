import { realText } from './real_text';

/** An amount in fen as yuan with two digits behind the point: 1250 is "12.50". */
export const yuan = (fen: number | null | undefined) => ((fen ?? 0) / 100).toFixed(2);

/** An amount that servers have added up may be a hair off: 0.1 and 0.2 make 0.30000000000000004. */
export const exact = (amount: number) => Number(amount.toPrecision(15));

/** An amount in yuan as the servers write it: 89 is "89.0". */
export const yuanAsSent = (amount: number) => realText(exact(amount));
