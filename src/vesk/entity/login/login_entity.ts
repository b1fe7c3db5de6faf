import { ACCOUNT_FIELDS } from '@/vesk_base/entity/account_fields';
import { record } from '@/vesk_base/entity/record';

/** The signed-in user with the session. Without an `id` it is only a token that the server has yet to accept. */
export class LoginEntity extends record(ACCOUNT_FIELDS) {}
