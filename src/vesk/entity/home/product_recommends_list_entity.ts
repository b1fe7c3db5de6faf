import { bool, int, record, text } from '@/vesk_base/entity/record';

/** A product that the home page recommends to a user. */
export class ProductRecommendsListEntity extends record({
  fullName: text,
  /** 1 is a design, 2 a worker, 3 a material. */
  homeTypeId: int,
  id: int,
  imageUrl: text,
  manual: bool,
  /** In fen. */
  price: int,
  unit: int,
  unitName: text,
}) {
  get getId() {
    return this.id === null ? '' : String(this.id);
  }
}
