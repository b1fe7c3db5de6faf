import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';
import { useModel, useSelector } from '@/vesk_base/widgets/provider_widget';

/**
 * Something that a row shows and that may change. A list does not draw its rows anew with each message and each
 * minute; every part of a row follows its own value.
 */
export const useRowValue = <V>(pick: () => V) => useSelector(useModel(ViewStateModel), pick);
