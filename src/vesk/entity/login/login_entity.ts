import { ACCOUNT_FIELDS } from '@/vesk_base/entity/account_fields';
import { record } from '@/vesk_base/entity/record';

/** The signed-in user and the session. Without an `id`, the server has not accepted the token yet. */
export class LoginEntity extends record(ACCOUNT_FIELDS) {}
