/*
 * Tracks which variant of a product is chosen and how many pieces. A changed property value leads
 * to a new variant lookup, which resets the quantity to that variant's minimum, then to an event
 * for the web side and a notice to listeners. The quantity is kept as text and brought in line
 * with the sale rule when the keyboard closes.
 */
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';
import { SelectSkuEvent } from '@/vesk_webview/event/web_events';

import type { ProductSkuEntity, SkuAndProperties, Value } from '../../entity/checkout/product_sku_entity';
import type { QuantityModel } from './quantity_stepper';
import { SaleRule } from './sale_rule';

/** The chosen variant of a product and its quantity. */
export class ProductSelectViewModel extends ViewStateModel implements QuantityModel {
  /** Null when no variant has the chosen values. */
  selectedSku: SkuAndProperties | null = null;
  /** The text in the field, which may not follow the sale rule yet. */
  quantityText = '';
  isEditing = false;

  constructor(readonly product: ProductSkuEntity) {
    super();
    this.resolve();
  }

  /**
   * An empty field counts as 0, and text that is no number as NaN.
   */
  get quantity() {
    return Number(this.quantityText);
  }

  /**
   * Built anew on each read, so it follows the current variant; without one it gets an empty
   * object.
   */
  get rule() {
    return new SaleRule(this.selectedSku ?? {});
  }

  get canAdd() {
    return this.selectedSku !== null && this.rule.canAdd(this.quantity);
  }

  get canRemove() {
    return this.selectedSku !== null && this.rule.canRemove(this.quantity);
  }

  /** Price and deposit of one piece, in fen. */
  get price() {
    return (this.selectedSku?.price ?? 0) + (this.selectedSku?.deposit ?? 0);
  }

  /**
   * Writes the value into the product itself before `resolve` looks up the variant there. `index`
   * must exist in `defaultProperties`. If no variant matches, no event fires, but listeners are
   * still told.
   */
  changeModel(value: Value, index: number) {
    this.product.defaultProperties![index]!.value = value;
    this.resolve();
    const sku = this.selectedSku;
    if (sku)
      VeskApplication.eventBus.fire(
        new SelectSkuEvent(sku.id ?? 0, sku.name ?? '', sku.getRealPrice, sku.mouldFile ?? ''),
      );
    this.notifyListeners();
  }

  add() {
    if (this.canAdd) this.setQuantity(String(this.quantity + this.rule.step));
  }

  remove() {
    if (this.canRemove) this.setQuantity(String(this.quantity - this.rule.step));
  }

  setQuantity(text: string) {
    this.quantityText = text;
    this.notifyListeners();
  }

  /**
   * While no variant is selected, the text is left as typed.
   */
  switchKeyboard(isShown: boolean) {
    this.isEditing = isShown;
    if (!isShown && this.selectedSku) {
      const { quantity, notice } = this.rule.apply(this.quantity);
      this.quantityText = String(quantity);
      if (notice) ToastUtil.show(notice);
    }
    this.notifyListeners();
  }

  /**
   * Without a match, the old quantity text stays.
   */
  private resolve() {
    this.selectedSku = this.product.getDesignFirstProduct();
    if (this.selectedSku) this.quantityText = String(this.rule.min);
  }
}
