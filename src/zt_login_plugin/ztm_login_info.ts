import { any, bool, int, record, text } from '@/vesk_base/entity/record';

/** The user who is signed in to the sign-in SDK. */
export class ZTMLoginInfo extends record({
  isLogined: bool,
  nikeName: text,
  memberIcon: text,
  loginName: text,
  profileID: text,
  loginType: int,
  /** The SDK's session token. */
  SCN: text,
  extendInfo: any,
}) {}
