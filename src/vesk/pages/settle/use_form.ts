import { useModel, useSelector } from '@/vesk_base/widgets/provider_widget';

import type { DesignerCategoryEntity } from './designer_category_entity';
import { DesignerSettleVM } from './designer_settle_vm';

/** The form of the page. A view that reads it does not follow the user's input. */
export const useForm = () => useModel(DesignerSettleVM).categoryEntity;

/** Draws a view anew when this one value of the form changes. */
export const useFormValue = <V>(pick: (form: DesignerCategoryEntity) => V) =>
  useSelector(useModel(DesignerSettleVM), it => pick(it.categoryEntity));
