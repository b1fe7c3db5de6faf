import type { VeskIMUser } from './entity/vesk_im_user';
import type { ImCallbacks } from './im_host';

export enum Role {
  customer = 0,
  staff = 1,
}

/** Of the user's role codes, the one of the customer service's agents. */
const AGENT = 13;

/** The app's callbacks stand here as `VeskIM.init` was given them. */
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
  /** The user's account at the message service, and the right to enter it. */
  tid: string | null = null;
  userSig: string | null = null;
  nickName: string | null = null;
  faceUrl: string | null = null;
  roleTypeList: readonly number[] = [];
  computerId: number | null = null;
  /** The user is on the air in a public live room. */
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

/** What the parts of the message module know of the app and the user. It imports none of them. */
export const imContext = new ImContext();
