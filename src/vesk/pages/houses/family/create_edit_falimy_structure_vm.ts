import { ask } from '@/vesk_base/api/ask';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';

import { CreateEditFamilyStructureApi, FamilyStructureApi } from '../../../api/houses/family_structure_apis';
import { Global } from '../../../config/global';
import { type FamilyStructurEntity, namesOf } from '../../../entity/houses/family_structur_entity';
import {
  ChangeEstateEvent,
  OnlyQueryEstateListEvent,
  QueryEstateDetailEvent,
} from '../../../event/houses/estate_events';
import { RefreshMinePageEvent } from '../../../event/mine/refresh_events';
import type { FamilyStructureArg } from '../routes';

export type OptionGroup = 'liveConditionsList' | 'livePositionList' | 'memberAgeList';

export class CreateEditFalimyStructureVM extends ViewStateModel {
  /** Names of the selected options. */
  readonly selected: Record<OptionGroup, readonly string[]>;
  isDirty = false;
  private catalogue: FamilyStructurEntity | null = null;

  constructor(
    private readonly arg: Omit<FamilyStructureArg, 'structureType' | 'standalone'>,
    private readonly isEdit: boolean,
  ) {
    super();
    this.selected = {
      liveConditionsList: arg.liveConditions ?? [],
      livePositionList: arg.livePositions ?? [],
      memberAgeList: arg.memberAges ?? [],
    };
  }

  /** False for an edit until the options have loaded: it would send an empty selection and erase the saved one. */
  get canSave() {
    return !this.isEdit || this.catalogue !== null;
  }

  choicesOf(group: OptionGroup) {
    return namesOf(this.catalogue?.[group]);
  }

  select(group: OptionGroup, names: readonly string[]) {
    this.selected[group] = names;
    this.isDirty = true;
    this.notifyListeners();
  }

  async getFamilyStructure() {
    this.setBusy();
    this.catalogue = (await this.ask(new FamilyStructureApi())).result;
    this.setIdle();
  }

  /** Saves the family structure. Resolves to whether that has worked. Continues after the page has closed. */
  async createEditFamilyStructure(): Promise<boolean> {
    const { id = 0, estateId } = this.arg;
    const { success } = await ask(new CreateEditFamilyStructureApi(), {
      ...(this.isEdit && { id }),
      customerId: Global.getUserId(),
      estateId,
      liveConditions: this.chosenIn('liveConditionsList'),
      memberAge: this.chosenIn('memberAgeList'),
      livePosition: this.chosenIn('livePositionList'),
    });
    if (!success) return false;
    const events = this.isEdit
      ? [new OnlyQueryEstateListEvent(), new QueryEstateDetailEvent()]
      : [new ChangeEstateEvent(estateId)];
    for (const event of [new RefreshMinePageEvent(), ...events]) VeskApplication.eventBus.fire(event);
    return true;
  }

  private chosenIn(group: OptionGroup) {
    const options = this.catalogue?.[group] ?? [];
    return this.selected[group].flatMap(name =>
      options.filter(it => it.name === name).map(({ type }) => ({ type, name, checked: true })),
    );
  }
}
