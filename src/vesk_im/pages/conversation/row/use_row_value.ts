import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';
import { useModel, useSelector } from '@/vesk_base/widgets/provider_widget';

/**
 * Selects a value that a row shows. The list does not render its rows again for each message and each minute, so every
 * part of a row follows its own value.
 */
export const useRowValue = <V>(pick: () => V) => useSelector(useModel(ViewStateModel), pick);
