import { route } from '@/vesk_base/router/vesk_router';

import { GetProductSku } from '../../api/checkout/product_apis';
import type { DefaultProperties } from '../../entity/checkout/product_sku_entity';
import type { EstateEntity } from '../../entity/houses/estate_entity';
import { checkoutArgOf } from './checkout_arg';
import { ShopTogetherPage } from './shop_together_page';

/** The product in the checkout. Amounts are for one piece, in fen. */
export interface ShopTogetherArg {
  /** Categories 1 to 4 need a delivery address, category 10 a house. */
  categoryTypeId: number;
  properties: DefaultProperties[];
  imageUrl: string;
  name: string;
  unitName: string;
  price: number;
  deposit: number;
  number: number;
  /** The id of the variant, not of the product. */
  productId: string;
  minimumOrderQuantity: number;
  stepLength: number;
  /** Tells the server where the user found the product. */
  origin: string;
  /** The house that the user has chosen before the checkout; null if none. */
  estateEntity: EstateEntity | null;
}

declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    '/shopTogether': { arg: ShopTogetherArg; result: true };
  }
}

export const checkoutRoutes = [
  route('/shopTogether', arg => <ShopTogetherPage arg={arg} />, {
    example: async () => {
      const product = (await new GetProductSku().start({ skuId: 41 })).result!;
      const choice = { sku: product.getDesignFirstProduct()!, quantity: 4 };
      return checkoutArgOf(product, choice, { categoryTypeId: 3, origin: '', estateEntity: null });
    },
  }),
];
