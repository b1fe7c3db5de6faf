import { useSelector } from '@/vesk_base/widgets/provider_widget';

import { OTOCallViewModel } from './oto_call_view_model';

/** From the first ring to the end of a call. A live is silent meanwhile, or it would drown both tone and talk. */
export const useIsCalling = () => useSelector(OTOCallViewModel.instance, it => it.connectType !== null);
