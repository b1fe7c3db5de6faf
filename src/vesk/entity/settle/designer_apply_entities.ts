import { anyText, type Field, int, list, record, text } from '@/vesk_base/entity/record';

/** How far an application to become a designer has come. One that was never sent has no status at all. */
export enum ApplyStatus {
  none = -1,
  submitted = 0,
  /** It may be corrected and sent again. */
  reviewFailed = 1,
  reviewPassed = 2,
  challengeFailed = 3,
  challengePassed = 4,
  settledIn = 5,
}

/** The id of an application that is yet to be written. */
export const NEW_APPLICATION = -1;

/** The short form of the user's application. Made without JSON, it says that there is none. */
export class DesignerApplyStatusEntity extends record({
  id: int,
  isUpdate: int,
  status: int,
  jumpUrl: text,
}) {
  override id: number | null = NEW_APPLICATION;
  /** 1 when the status has changed since the user last looked. */
  override isUpdate: number | null = 0;
  override status: number | null = ApplyStatus.none;
  /** The web page that invites those who have not applied. */
  override jumpUrl: string | null = '';
}

/** The server's own business: it always gets null back. */
const neverRead: Field<null> = { read: () => null, write: () => null };

export class DesignerApplyEntity extends record({
  id: int,
  braskId: neverRead,
  name: text,
  sex: int,
  provinceId: anyText,
  cityId: anyText,
  /** "0" for a whole city. */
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
  /** Why the reviewer has refused. */
  reason: text,
}) {}
