import type { VeskIMUser } from './entity/vesk_im_user';
import type { ImCallbacks } from './im_host';

export enum Role {
  customer = 0,
  staff = 1,
}

/** The role code of customer service agents. */
const AGENT = 13;

/** `VeskIM.init` also copies the app's callbacks into the context. */
interface ImContext extends ImCallbacks {}

class ImContext {
  isInit = false;
  apiUrl = '';
  h5Url = '';
  newH5Url = '';
  mediaHost = '';
  liveUrl = '';
  isDebug = false;
  imAppId = 0;
  trtcAppId = 0;
  primaryColor = '';

  role: Role | null = null;
  imUser: VeskIMUser | null = null;
  userId: number | null = null;
  /** The user's id at the message service, and the signature for logging in there. */
  tid: string | null = null;
  userSig: string | null = null;
  nickName: string | null = null;
  faceUrl: string | null = null;
  roleTypeList: readonly number[] = [];
  computerId: number | null = null;
  /** The user is co-streaming in a public live room. */
  isLiveConnecting = false;

  get isUserApp() {
    return this.role === Role.customer;
  }
  get isServiceApp() {
    return this.role === Role.staff;
  }
  get isCustomerServiceRole() {
    return this.roleTypeList.includes(AGENT);
  }
}

/** The app's settings and callbacks, and the signed-in user, for all parts of the message module. */
export const imContext = new ImContext();
