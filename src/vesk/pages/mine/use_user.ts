import { useSelector } from '@/vesk_base/widgets/provider_widget';

import { Global } from '../../config/global';
import type { LoginEntity } from '../../entity/login/login_entity';
import { UserViewModel } from '../../view_model/user_view_model';

/** Returns a field of the stored user, and renders the component again when it changes. */
export const useUser = <K extends 'name' | 'avatar' | 'sex' | 'account'>(field: K): LoginEntity[K] | null =>
  useSelector(UserViewModel.instance, () => Global.getLocalUserAccount()?.[field] ?? null);
