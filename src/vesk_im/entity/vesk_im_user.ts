/** The signed-in user, as the app passes it to the message module. */
export interface VeskIMUser {
  userId: number | null;
  /** The account at the message service. */
  tid: string | null;
  /** The signature for the login to the message service. */
  userSig: string | null;
  nickName: string | null;
  faceUrl: string | null;
  roleTypeList: readonly number[];
}
