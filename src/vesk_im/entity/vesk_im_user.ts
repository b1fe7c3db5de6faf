/** The signed-in user, as the host knows her. */
export interface VeskIMUser {
  userId: number | null;
  /** The account at the message service. */
  tid: string | null;
  /** The right to enter it. */
  userSig: string | null;
  nickName: string | null;
  faceUrl: string | null;
  roleTypeList: readonly number[];
}
