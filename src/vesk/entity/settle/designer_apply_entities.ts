import { anyText, type Field, int, list, record, text } from '@/vesk_base/entity/record';

/** The status of an application to become a designer. */
export enum ApplyStatus {
  none = -1,
  submitted = 0,
  /** Refused. The user may correct the application and send it again. */
  reviewFailed = 1,
  reviewPassed = 2,
  challengeFailed = 3,
  challengePassed = 4,
  settledIn = 5,
}

/** The id of an application that does not exist yet. */
export const NEW_APPLICATION = -1;

/** The status of the user's application. A new instance, with the values below, means that there is none. */
export class DesignerApplyStatusEntity extends record({
  id: int,
  isUpdate: int,
  status: int,
  jumpUrl: text,
}) {
  override id: number | null = NEW_APPLICATION;
  /** 1 if the status has changed since the user last looked. */
  override isUpdate: number | null = 0;
  override status: number | null = ApplyStatus.none;
  /** The web page that invites users to apply. */
  override jumpUrl: string | null = '';
}

/** Only for the server's own use: the app always sends null. */
const neverRead: Field<null> = { read: () => null, write: () => null };

export class DesignerApplyEntity extends record({
  id: int,
  braskId: neverRead,
  name: text,
  sex: int,
  provinceId: anyText,
  cityId: anyText,
  /** "0" for the whole city. */
  areaId: anyText,
  province: text,
  city: text,
  area: text,
  phone: text,
  wx: text,
  /** Local midnight of the day, in milliseconds; 0 for none. */
  birthDate: int,
  education: int,
  graduateSchool: text,
  major: text,
  overseas: int,
  designYear: anyText,
  actualDesignYear: int,
  workStatus: int,
  company: text,
  position: text,
  designDirectionList: list(int),
  recommender: text,
  status: int,
  /** The reason for a refusal. */
  reason: text,
}) {}
