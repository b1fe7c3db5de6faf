import { int, record, text } from '@/vesk_base/entity/record';

/** A custom-made product, or a product from a web page. */
export class DesignInfo extends record({
  id: int,
  name: text,
  imageUrl: text,
  /** In fen. */
  price: int,
  propValues: text,
  unitName: text,
  categoryTypeId: int,
  originType: text,
}) {}
