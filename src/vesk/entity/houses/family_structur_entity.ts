/*
 * Groups the selectable options for a family in three lists, and extracts the plain names from
 * such a list.
 */
import { list, optional, record } from '@/vesk_base/entity/record';

import { LiveConditionsList, LivePositionList, MemberAgeList } from './estate_entity';

/** All options to describe a family. */
export class FamilyStructurEntity extends record({
  livePositionList: optional(list(() => LivePositionList)),
  liveConditionsList: optional(list(() => LiveConditionsList)),
  memberAgeList: optional(list(() => MemberAgeList)),
}) {}

/**
 * Null names vanish because `flatMap` flattens the empty array; single characters stay, unlike in
 * the titles of `FamilyStructurDetailEntity`.
 */
export const namesOf = (options?: readonly { name: string | null }[] | null) =>
  (options ?? []).flatMap(it => it.name ?? []);
