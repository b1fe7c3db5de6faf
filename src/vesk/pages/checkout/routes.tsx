import { notBuilt } from '@/vesk_base/router/not_built';

import type { DefaultProperties } from '../../entity/checkout/product_sku_entity';
import type { EstateEntity } from '../../entity/houses/estate_entity';

/** What the checkout sells. Amounts are for one piece, in fen. */
export interface ShopTogetherArg {
  /** 1 to 4 are delivered to an address, 10 belongs to a house. */
  categoryTypeId: number;
  properties: DefaultProperties[];
  imageUrl: string;
  name: string;
  unitName: string;
  price: number;
  deposit: number;
  number: number;
  /** The variant. */
  productId: string;
  minimumOrderQuantity: number;
  stepLength: number;
  /** Where the product was offered. */
  origin: string;
  /** The house that was chosen before. */
  estateEntity: EstateEntity | null;
}

declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    '/shopTogether': { arg: ShopTogetherArg };
  }
}

export const checkoutRoutes = [notBuilt('/shopTogether', '一起拼')];
