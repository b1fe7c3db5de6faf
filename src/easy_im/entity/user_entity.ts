import { record, text } from '@/vesk_base/entity/record';

/** The profile of a person or of an account that only sends notices. */
export class UserEntity extends record({ userID: text, nickName: text, faceUrl: text }) {}
