import { bool, int, list, one, optional, record, text } from '@/vesk_base/entity/record';
import { yuan } from '@/vesk_base/utils/money';

/** One value of a property, such as a colour. */
export class Value extends record({ id: int, value: text }) {}

/** A property with its chosen value. */
export class DefaultProperties extends record({ id: int, name: text, value: one(() => Value) }) {
  /** The server identifies the property by its id and accepts no value. */
  override toJson() {
    const { id, name } = this;
    return { id, name };
  }
}

/** A property with all its values. */
export class Properties extends record({ id: int, name: text, values: list(() => Value) }) {}

/** One variant of a product. Amounts are in fen. */
export class SkuAndProperties extends record({
  /** Per piece, in addition to the price. */
  deposit: int,
  companyId: int,
  createTime: int,
  createUser: int,
  deleted: bool,
  enabled: bool,
  id: int,
  imageUrl: text,
  maxPrice: int,
  minPrice: int,
  name: text,
  price: int,
  priceType: int,
  /** The ids of the variant's property values, joined into one string. */
  propValueIds: text,
  spuId: int,
  stock: int,
  unit: int,
  unitName: text,
  minimumOrderQuantity: int,
  stepLength: int,
  mouldFile: text,
}) {
  /** In yuan. */
  get getRealPrice() {
    return yuan(this.price);
  }
}

/** What all variants of a product have in common. */
class DefaultSpu extends record({ defaultImageUrl: text, spuName: text }) {}

/** A product with its variants. The sheet to choose one stores the user's choice in `defaultProperties`. */
export class ProductSkuEntity extends record({
  defaultProperties: optional(list(() => DefaultProperties)),
  properties: optional(list(() => Properties)),
  skuAndProperties: optional(list(() => SkuAndProperties)),
  remarks: text,
  defaultSpu: optional(one(() => DefaultSpu)),
}) {
  /** The variant with all the chosen values, or null if there is none. */
  getDesignFirstProduct(): SkuAndProperties | null {
    const { defaultProperties, properties, skuAndProperties } = this;
    const chosen = (defaultProperties ?? []).map(it => it.value?.id ?? null);
    if (!chosen.length || chosen.length !== properties?.length) return null;
    const holds = this.hasPartedIds ? holdsWhole : holdsDigits;
    return skuAndProperties?.find(sku => chosen.every(id => holds(sku, id))) ?? null;
  }

  /** True if there are separators between the ids in `propValueIds`; some servers omit them. */
  private get hasPartedIds() {
    return this.skuAndProperties?.some(sku =>
      this.properties?.every(({ values }) => values?.some(({ id }) => holdsWhole(sku, id))),
    );
  }
}

type HoldsId = (sku: SkuAndProperties, id: number | null) => boolean;

const holdsDigits: HoldsId = ({ propValueIds }, id) => id !== null && !!propValueIds?.includes(String(id));

/** Compares whole ids, so that 1 does not match 11. */
const holdsWhole: HoldsId = ({ propValueIds }, id) => !!propValueIds?.split(/\D+/).includes(String(id));
