/** The yuan and the two digits behind the point of a price in fen. */
export const priceParts = (fen: number): [yuan: string, rest: string] => [
  String(Math.floor(fen / 100)),
  String(fen % 100).padStart(2, '0'),
];
