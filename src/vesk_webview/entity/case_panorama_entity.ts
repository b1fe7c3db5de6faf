import { paged } from '@/vesk_base/entity/paged';
import { bool, int, record, text } from '@/vesk_base/entity/record';

/** A product that is linked to a case, a panorama or a video. */
export class VideoMerchandise extends record({
  id: int,
  imageUrl: text,
  name: text,
  newProduct: bool,
  /** In fen. */
  price: int,
  propValues: text,
  sales: int,
  spuId: int,
  unitId: int,
  unitName: text,
  convertedPrice: text,
}) {}

/** One page of linked products. */
export class CasePanoramaEntity extends record(paged(() => VideoMerchandise)) {}
