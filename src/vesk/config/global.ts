import { Emitter } from '@/platform/emitter';
import { LogUtil } from '@/platform/log_util';
import { SpUtil } from '@/vesk_base/utils/sp_util';

import { CommonConfigEntity } from '../entity/app/common_config_entity';
import { LoginEntity } from '../entity/login/login_entity';
import { WaitingPaymentEntity } from '../entity/orders/order_payment_entities';
import { settings } from './settings';

export enum PrivacyAgreementStatus {
  newUser = 'PrivacyAgreementStatus.newUser',
  /** An older version was accepted. */
  update = 'PrivacyAgreementStatus.update',
  none = 'PrivacyAgreementStatus.none',
}

const USER = 'loginUserInfo';
const CONFIG = 'common_config_info';
const ACCEPTED_PRIVACY = 'is_agree_privacy_agreement_version';
const AGREEMENT = 'is_agree_agreement';
const OWN_SIGN_IN = 'is_own_sign_in';
const LEAVING = 'is_leaving';
const LIVE_FIRST_USE = 'pub_live_first_use';
const WAITING_PAYMENTS = 'waiting_payments';
const JPUSH_ALIAS = 'jpush_alias_v2';
const PUSH_PHONE = 'push_phone';
const PUSH_CODE = 'android_push_equipmentCode_v2';
const TIKTOK_BILLING = 'tiktok_billing_success';

/** Reads a stored record. Null if it is missing or malformed. */
function read<T>(key: string, fromJson: (json: unknown) => T): T | null {
  const text = SpUtil.getString(key);
  if (!text) return null;
  try {
    return fromJson(JSON.parse(text));
  } catch (error) {
    LogUtil.e(`${key}: ${String(error)}`);
    return null;
  }
}

/** Resolves with false when the storage is full. */
async function write(key: string, record: { toJson(): unknown } | null): Promise<boolean> {
  const isDone = await (record ? SpUtil.putString(key, JSON.stringify(record.toJson())) : SpUtil.remove(key));
  return isDone !== false;
}

/** The app's stored settings, and the signed-in user. */
export class Global {
  static getLocalUserAccount = () => read(USER, json => LoginEntity.fromJson(json));
  static saveUserAccount = (user: LoginEntity | null) => write(USER, user);

  /** Null without a user, and also during a login: the stored record then has a token but no id yet. */
  static getUserId = () => Global.getLocalUserAccount()?.id ?? null;
  static isLoginUserAccount = () => Global.getUserId() !== null;

  /** True if the user has signed in on the app's own pages, so that the sign-in SDK has no session. */
  static isOwnSignIn = () => SpUtil.getBool(OWN_SIGN_IN);
  static setOwnSignIn = (isOwn: boolean) => SpUtil.putBool(OWN_SIGN_IN, isOwn);

  /** True while a logout is in progress. If the app is killed meanwhile, its next start completes the logout. */
  static isLeaving = () => SpUtil.getBool(LEAVING);
  static setLeaving = () => SpUtil.putBool(LEAVING, true);

  static updateUserSig(userSign: string | null) {
    const user = Global.getLocalUserAccount();
    if (!userSign || !user) return;
    user.userSign = userSign;
    void Global.saveUserAccount(user);
  }

  static getCommonConfig = () => read(CONFIG, json => CommonConfigEntity.fromJson(json));
  static readonly commonConfigSaved = new Emitter();
  static async saveCommonConfig(config: CommonConfigEntity | null) {
    const isDone = await write(CONFIG, config);
    Global.commonConfigSaved.emit();
    return isDone;
  }
  static getAPPConfigPhone = () => Global.getCommonConfig()?.servicePhone || settings.servicePhone;

  /** The version of the privacy policy that must be accepted. */
  static get agreePrivacyAgreementVersion() {
    return SpUtil.getInt('max_agree_privacy_agreement_version', { defValue: 3 });
  }

  static isAgreePrivacyAgreement(): PrivacyAgreementStatus {
    const accepted = SpUtil.getInt(ACCEPTED_PRIVACY);
    if (accepted >= Global.agreePrivacyAgreementVersion) return PrivacyAgreementStatus.none;
    // Before the policy had versions, the app stored only that the user had accepted it.
    const hasAccepted = accepted !== 0 || SpUtil.getBool('is_agree_privacy_agreement');
    return hasAccepted ? PrivacyAgreementStatus.update : PrivacyAgreementStatus.newUser;
  }

  static setAgreePrivacyAgreement = (version: number) => SpUtil.putInt(ACCEPTED_PRIVACY, version);

  static isAgreeAgreement = () => SpUtil.getBool(AGREEMENT);
  static setAgreeAgreement = (agreed: boolean) => SpUtil.putBool(AGREEMENT, agreed);

  /** Whether the user has been in a public live room. */
  static getPubLiveFristUse = () => SpUtil.getInt(LIVE_FIRST_USE) === 1;
  static setPubLiveFristUse = (used: boolean) => SpUtil.putInt(LIVE_FIRST_USE, used ? 1 : 0);

  /** Payments without a confirmed result. Kept after a logout: the session may expire before the confirmation. */
  static getWaitingPayments = () =>
    SpUtil.getObjList(WAITING_PAYMENTS, json => WaitingPaymentEntity.fromJson(json));
  static saveWaitingPayments = (payments: WaitingPaymentEntity[]) =>
    SpUtil.putObjectList(WAITING_PAYMENTS, payments);

  static getJushAlias = () => SpUtil.getString(JPUSH_ALIAS);
  static saveJushAlias = (alias: string) => SpUtil.putString(JPUSH_ALIAS, alias);

  /** The id of the phone that the push alias was registered for. */
  static getPushPhone = () => SpUtil.getString(PUSH_PHONE);
  static setPushPhone = (id: string) => SpUtil.putString(PUSH_PHONE, id);

  static getAndroidPushEquipmentCode = () => SpUtil.getString(PUSH_CODE);
  static setAndroidPushEquipmentCode = (code: string) => SpUtil.putString(PUSH_CODE, code);

  /** True once this installation has been reported to the advertiser. */
  static getTiktokBilling = () => SpUtil.getBool(TIKTOK_BILLING);
  static setTiktokBillingSuccess = () => SpUtil.putBool(TIKTOK_BILLING, true);
}
