import { useModel, useSelector } from '@/vesk_base/widgets/provider_widget';

import type { DesignerCategoryEntity } from './designer_category_entity';
import { DesignerSettleVM } from './designer_settle_vm';

/** Returns the form of the page. Does not render the view again on changes; `useFormValue` does. */
export const useForm = () => useModel(DesignerSettleVM).categoryEntity;

/** Returns a value of the form, and renders the view again when it changes. */
export const useFormValue = <V>(pick: (form: DesignerCategoryEntity) => V) =>
  useSelector(useModel(DesignerSettleVM), it => pick(it.categoryEntity));
