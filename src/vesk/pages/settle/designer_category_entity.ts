/*
 * Holds the state behind the designer's application form. The view reads labels, texts and flags
 * from the getters and reports input through the update methods, which write to `applyEntity` and
 * then call `notify`. The flags are computed from the status and the current answers on each read,
 * so they need no updating. A copy from the start serves to detect changes to a rejected
 * application.
 */
import { DateFormat, DateUtil } from '@/vesk_base/utils/date_util';

import { Global } from '../../config/global';
import type { Result } from '../../entity/houses/region';
import { ApplyStatus, DesignerApplyEntity } from '../../entity/settle/designer_apply_entities';
import {
  type ChoiceField,
  CHOICES,
  codesOf,
  COMPANY_ROWS,
  DIRECTIONS,
  INDEPENDENT,
  labelOf,
} from './choices';

export type TextField =
  'name' | 'wx' | 'graduateSchool' | 'major' | 'designYear' | 'company' | 'position' | 'recommender';

/** The fields that are compared to see whether the user has changed a rejected application. */
const COMPARED = [
  'name',
  'sex',
  'areaId',
  'cityId',
  'wx',
  'birthDate',
  'education',
  'graduateSchool',
  'major',
  'overseas',
  'designYear',
  'workStatus',
  'position',
  'company',
  'recommender',
] as const;

/** The state of the application form: the user's input, and whether it can be edited, sent or left. */
export class DesignerCategoryEntity {
  /**
   * How often the user has chosen a work status. Each choice clears the company; this number, as a `key`, also clears
   * the company's text field.
   */
  workChoices = 0;
  private readonly originEntity: DesignerApplyEntity;

  constructor(
    readonly applyEntity: DesignerApplyEntity,
    private readonly notify: () => void,
  ) {
    // The update methods change `applyEntity` in place, so the comparison needs a separate object
    // that keeps the first values.
    this.originEntity = DesignerApplyEntity.fromJson(applyEntity.toJson());
  }

  get status(): ApplyStatus {
    return this.applyEntity.status ?? ApplyStatus.none;
  }

  get isShowForm() {
    const { submitted, reviewFailed, reviewPassed } = ApplyStatus;
    // Checks the raw status, because the getter `status` turns null into `none` and the two differ
    // here: null shows the form, `none` does not.
    return this.applyEntity.status === null || [submitted, reviewFailed, reviewPassed].includes(this.status);
  }

  get isEditableForm() {
    return this.status === ApplyStatus.none || this.status === ApplyStatus.reviewFailed;
  }

  /** Whether the form shows without a reviewer's notice above it. */
  get isOnlyShowForm() {
    return this.status === ApplyStatus.none || this.status === ApplyStatus.submitted;
  }

  get submitButtonEnable() {
    return this.isEditableForm && this.requiredAnswers.every(Boolean);
  }

  /** Whether leaving the page would lose any input. */
  get isShowBackDialog() {
    // A rejected application arrives already filled in, so only a difference from the original
    // counts as input.
    if (this.status === ApplyStatus.reviewFailed) return this.infoIsUpdate;
    // The recommender is optional and does not hold up the submission, but it would be lost too.
    return this.isEditableForm && [...this.requiredAnswers, this.applyEntity.recommender].some(Boolean);
  }

  labelOf(field: ChoiceField) {
    return labelOf(CHOICES[field], this.applyEntity[field]);
  }

  get birthDate() {
    const { birthDate } = this.applyEntity;
    return birthDate ? DateUtil.getDateStrByMs(birthDate, { format: DateFormat.YEAR_MONTH_DAY }) : '';
  }

  get cityName() {
    const { province, city, area } = this.applyEntity;
    return [province, city, area].join('');
  }

  get phone() {
    return Global.getLocalUserAccount()?.phone ?? '';
  }

  get designDirectionList() {
    return (this.applyEntity.designDirectionList ?? [])
      .map(code => labelOf(DIRECTIONS, code))
      .filter(Boolean);
  }

  get designDirectionTitle() {
    return this.designDirectionList.join('/');
  }

  /**
   * Without a work status the fallback is the code for independent designers, which has no row, so
   * the result is null.
   */
  get companyRow() {
    return COMPANY_ROWS[this.applyEntity.workStatus ?? INDEPENDENT] ?? null;
  }

  /**
   * An empty string reads "无", while null, meaning no answer yet, stays empty.
   */
  get recommend() {
    const { recommender } = this.applyEntity;
    return recommender === '' ? '无' : (recommender ?? '');
  }

  /**
   * Trimming turns input of spaces only into an empty string, which counts as missing in a
   * required field.
   */
  updateText(field: TextField, text: string) {
    this.applyEntity[field] = text.trim();
    this.notify();
  }

  updateChoice(field: ChoiceField, label: string) {
    // The form passes labels, but the entity stores codes: for `education`, "本科" becomes 3. An
    // unknown label becomes null.
    this.applyEntity[field] = codesOf(CHOICES[field], [label])[0] ?? null;
    if (field === 'workStatus') {
      this.applyEntity.company = '';
      this.workChoices++;
    }
    this.notify();
  }

  updateEntityBirthDate(day: string) {
    this.applyEntity.birthDate = DateUtil.getDateMsByTimeStr(day);
    this.notify();
  }

  updateEntityCity({ provinceName, provinceId, cityName, cityId, areaName, areaId }: Result) {
    // "全部" stands for the whole city: the area becomes empty and its id "0", so `cityName` ends
    // with the city.
    const area = areaName === '全部' ? '' : (areaName ?? '');
    Object.assign(this.applyEntity, {
      province: provinceName,
      provinceId,
      city: cityName,
      cityId,
      area,
      areaId: area ? areaId : '0',
    });
    this.notify();
  }

  updateEntityDesignDirection(labels: readonly string[]) {
    // The codes follow the order of `DIRECTIONS`, not that of the selection: "其他" and "民宿设计" give
    // 5, 0.
    this.applyEntity.designDirectionList = codesOf(DIRECTIONS, labels);
    this.notify();
  }

  /** The values of the required fields; empty or null if missing. */
  private get requiredAnswers() {
    const { name, city, wx, graduateSchool, major, designYear, workStatus, company, position } =
      this.applyEntity;
    // Everyone but independent designers must also name a company before the work status counts as
    // answered.
    const job = workStatus === INDEPENDENT || company ? this.labelOf('workStatus') : null;
    // Labels are checked instead of codes, because 0 is a valid code but falsy: for `overseas` it
    // yields "否", which passes.
    const labels = (['sex', 'education', 'overseas'] as const).map(it => this.labelOf(it));
    const texts = [name, city, wx, graduateSchool, major, designYear, position];
    return [...texts, ...labels, job, this.birthDate, this.designDirectionTitle];
  }

  private get infoIsUpdate() {
    const { applyEntity: now, originEntity: before } = this;
    // Sorting makes the order irrelevant, so 2, 1 equals 1, 2. It works on a copy, since `sort`
    // would reorder the entity's own list.
    const directions = (it: DesignerApplyEntity) => [...(it.designDirectionList ?? [])].sort().join();
    return (
      now.company === null ||
      now.recommender === null ||
      COMPARED.some(field => now[field] !== before[field]) ||
      directions(now) !== directions(before)
    );
  }
}
