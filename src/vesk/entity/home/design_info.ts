import { int, record, text } from '@/vesk_base/entity/record';

/** A product of the custom materials, or one that a web page hands over. */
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
