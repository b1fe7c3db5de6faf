import type { Product } from './products';

interface Simple extends Partial<Pick<Product, 'deposit' | 'minimumOrderQuantity' | 'designerId'>> {
  /** The id of the only variant, from which all other ids are derived. */
  id: number;
  name: string;
  /** The path in the storage, without the file extension. */
  picture: string;
  /** In fen. */
  price: number;
  unitName: string;
  categoryTypeId: number;
  choice: [property: string, value: string];
}

/** Creates a product with a single variant. */
export const simple = ({ id, picture, price, choice: [name, value], ...rest }: Simple): Product => ({
  id: 10_000 + id,
  imageUrl: `{storage}${picture}.webp`,
  deposit: 0,
  minimumOrderQuantity: 1,
  stepLength: 1,
  properties: [{ id: 10_000 + id, name, values: [{ id, value }] }],
  skus: [{ id, valueIds: [id], price }],
  ...rest,
});
