/*
 * Reads a numeric `appId` and a text `userSig` as one record.
 */
import { int, record, text } from '@/vesk_base/entity/record';

export class UserSigResEntity extends record({ appId: int, userSig: text }) {}
