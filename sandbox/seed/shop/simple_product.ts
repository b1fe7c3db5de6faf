import type { Product } from './products';

interface Simple extends Partial<Pick<Product, 'deposit' | 'minimumOrderQuantity' | 'designerId'>> {
  /** Of the one variant; the ids of the product, its property and its value follow from it. */
  id: number;
  name: string;
  /** In the storage, without its ending. */
  picture: string;
  /** In fen. */
  price: number;
  unitName: string;
  categoryTypeId: number;
  choice: [property: string, value: string];
}

/** A product that comes in one variant only. */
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
