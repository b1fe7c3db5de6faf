/*
 * Leads from a product event sent by a web page to the checkout. The event's JSON becomes a
 * `DesignInfo`, `choose` collects the house, the loaded product and the variant, and the resulting
 * argument is pushed with `/shopTogether`. A null from one of these steps ends the purchase
 * without a checkout. While it runs, its page stays in `buying`, which must be released on
 * success, cancellation and error alike.
 */
import type { AppRoute } from '@/vesk_base/router/app_route';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { showModalBottomSheet } from '@/vesk_base/widgets/dialogs/bottom_sheet';
import { underLoading } from '@/vesk_base/widgets/loading/under_loading';
import { VeskIM } from '@/vesk_im/vesk_im';
import { DismissMantleEvent, GetProductInformationEvent } from '@/vesk_webview/event/web_events';

import { GetProductSku } from '../../api/checkout/product_apis';
import { SignIn } from '../../app/sign_in';
import { Global } from '../../config/global';
import { FOR_A_HOUSE } from '../../entity/checkout/product_category';
import type { ProductSkuEntity } from '../../entity/checkout/product_sku_entity';
import { DesignInfo } from '../../entity/home/design_info';
import type { EstateEntity } from '../../entity/houses/estate_entity';
import { checkoutArgOf, type ProductChoice } from '../checkout/checkout_arg';
import { ProductSelectWidget } from '../checkout/product_select_widget';
import type { ShopTogetherArg } from '../checkout/routes';
import { ShoppingTogetherDialog } from '../checkout/shopping_together_dialog';
import { Binding } from './binding';

/** Opens the checkout for a product on a web page. */
export class PurchaseBinding extends Binding {
  /** Web pages with a purchase in progress. One per page: a page further up may start another purchase. */
  private readonly buying = new Set<AppRoute | undefined>();

  override start() {
    this.on(GetProductInformationEvent, ({ product }) => this.handle(product));
  }

  private async handle(json: Record<string, unknown>) {
    // See-through routes are skipped, so one lying over the web page does not change the key.
    const page = VeskApplication.routeObserver.routes.findLast(it => !it.seeThrough);
    // Stands before `try`: inside it, this return would run `finally` and release the page while
    // the first purchase is still going on.
    if (this.buying.has(page)) return;
    this.buying.add(page);
    try {
      // A visitor only gets the login. The purchase does not resume afterwards; it takes another
      // event from the page.
      if (!Global.isLoginUserAccount()) return void SignIn.run();
      const arg = await choose(DesignInfo.fromJson(json));
      if (arg) void NavigatorUtils.push('/shopTogether', { params: arg });
    } finally {
      this.buying.delete(page);
      // Tells the web page to remove its own loading overlay.
      VeskApplication.eventBus.fire(new DismissMantleEvent());
    }
  }
}

/** Asks the user for the house and the variant. Null if the user cancels or the product cannot be bought. */
async function choose({ id, categoryTypeId, originType }: DesignInfo): Promise<ShopTogetherArg | null> {
  if (id === null) {
    ToastUtil.showNegativeToast('该商品暂时无法购买。请联系客服');
    return null;
  }
  // Asked before loading, so that a cancelled house costs no request. For other categories null is
  // a normal value, hence the second look at the category below.
  const estateEntity = categoryTypeId === FOR_A_HOUSE ? await chooseHouse() : null;
  if (categoryTypeId === FOR_A_HOUSE && !estateEntity) return null;

  const product = await load(id);
  const choice = product && (await chooseVariant(product));
  if (!choice) return null;
  return checkoutArgOf(product, choice, {
    categoryTypeId: categoryTypeId ?? 0,
    origin: originType ?? '',
    estateEntity,
  });
}

/**
 * Null means that there is nothing to choose from. A refusal shows the server's message, and a
 * successful reply without a first product shows the out-of-stock toast.
 */
async function load(skuId: number): Promise<ProductSkuEntity | null> {
  const reply = await underLoading(new GetProductSku().start({ skuId }), { tellsTimeout: true });
  if (!reply) return null;
  if (!reply.success) ToastUtil.showNegativeToast(reply.message);
  else if (reply.result?.getDesignFirstProduct()) return reply.result;
  else ToastUtil.showNegativeToast('当前商品数量不足，请选择其他商品');
  return null;
}

const chooseHouse = () =>
  showModalBottomSheet<EstateEntity>(close => (
    <ShoppingTogetherDialog
      onDone={close}
      onContactService={() => void VeskIM.instance.enterCustomerServiceConversation()}
    />
  ));

/**
 * Closing the sheet without a choice must give a falsy result, which `choose` takes as a
 * cancellation.
 */
const chooseVariant = (product: ProductSkuEntity) =>
  showModalBottomSheet<ProductChoice>(close => <ProductSelectWidget product={product} onDone={close} />);
