const MOST = 1000;

interface Terms {
  minimumOrderQuantity?: number | null;
  stepLength?: number | null;
  unitName?: string | null;
}

/** Which quantities of a product can be ordered: a minimum, and steps from there. */
export class SaleRule {
  readonly min: number;
  readonly step: number;
  private readonly unit: string;

  constructor({ minimumOrderQuantity, stepLength, unitName }: Terms) {
    this.min = minimumOrderQuantity || 1;
    this.step = stepLength || 1;
    this.unit = unitName ?? '';
  }

  /** The last step up to the limit. Products that start above the limit have none. */
  private get most() {
    return this.min > MOST ? Infinity : MOST - ((MOST - this.min) % this.step);
  }

  canAdd(quantity: number) {
    return quantity < this.most;
  }

  canRemove(quantity: number) {
    return quantity > this.min;
  }

  /** Returns the nearest quantity that can be ordered, and a notice for the user if it differs from the typed one. */
  apply(quantity: number): { quantity: number; notice: string | null } {
    const { min, step, most } = this;
    const steps = Math.max(Math.ceil((quantity - min) / step), 0);
    const sold = Math.min(min + steps * step, most);
    if (sold === quantity) return { quantity, notice: null };
    return { quantity: sold, notice: `按照售卖规则，您的数量已自动调整为${sold}${this.unit}！` };
  }

  get hint() {
    const { min, step, unit } = this;
    return [min > 1 && `起购数量为${min}${unit}`, step > 1 && `每次增加需增加${step}${unit}`]
      .filter(Boolean)
      .join('，');
  }
}
