/*
 * Manages who shares a house with its owner. The members are the ids in `estate.relatives`, with
 * the kind of relation kept beside them in `estate.relations`, so adding and deleting must change
 * both. People are found among the accounts by phone or id. The owner appears in the list but is
 * not stored as a relative.
 */
import { Houses } from '../../books/houses';
import { fail } from '../../call';
import { type Estate, RELATION_TYPES } from '../../seed/houses/estates';
import type { World } from '../../world';

const OWNER = { name: '业主', type: 0 };
const LEAVE = 2;

/**
 * House 12 and user 1042 give 1201042. The list and the deletion compute it alike, so it need not
 * be stored; it stays unique while user ids are below 100,000.
 */
const membershipId = (estate: Estate, userId: number) => estate.id * 100_000 + userId;

/** The relatives with whom an owner shares a house. */
export default function relatives({ api, accounts, store }: World) {
  const houses = new Houses(store);
  const withPhone = (phone: string) => accounts.all.find(it => it.phone === phone);

  api.get('relative/listByEstateId', call => {
    const estate = houses.toSee(call, call.int('estateId'));
    // The owner comes first, so the list has at least one entry.
    return [estate.braskId, ...estate.relatives].map(userId => {
      const person = accounts.all.find(it => it.id === userId);
      // A relative without a recorded relation is still listed, with type and name undefined.
      const relation =
        userId === estate.braskId ? OWNER : RELATION_TYPES.find(it => it.type === estate.relations?.[userId]);
      return {
        id: membershipId(estate, userId),
        estateId: estate.id,
        customerId: estate.braskId,
        isMe: userId === call.user.id,
        relativeBraskId: userId,
        relativeAvatar: person?.avatar,
        relativeName: person?.name,
        relativeNickName: person?.name,
        type: relation?.type,
        typeName: relation?.name,
      };
    });
  });

  api.get('relative/listRelationType', () => RELATION_TYPES);

  api.get('customer/checkPhone', call => {
    const person = withPhone(call.text('phone'));
    // An unregistered phone gives undefined rather than a 404, unlike in `relative/add`.
    return person && { id: person.id, name: person.name, sex: person.sex, phone: person.phone };
  });

  api.post('relative/add', call => {
    const estate = houses.toChange(call, call.int('estateId'));
    const { id } = withPhone(call.text('phone')) ?? fail(404, '该手机号尚未注册');
    const relation =
      RELATION_TYPES.find(it => it.type === call.int('relationType')) ?? fail(400, '请选择亲友关系');
    if (id === estate.braskId) fail(409, '不能添加自己为亲友');
    if (estate.relatives.includes(id)) fail(409, '该亲友已在亲友团中');
    estate.relatives.push(id);
    // Builds a new object, which also works for a house that has no relations yet.
    estate.relations = { ...estate.relations, [id]: relation.type };
  });

  api.post('relative/delete', call => {
    const isLeaving = call.int('deleteType') === LEAVE;
    const estateId = call.int('estateId');
    // A relative who leaves needs only to see the house; removing somebody else requires the right
    // to change it.
    const estate = isLeaving ? houses.toSee(call, estateId) : houses.toChange(call, estateId);
    const userId =
      estate.relatives.find(it => membershipId(estate, it) === call.int('relativeId')) ??
      fail(404, '该亲友不在亲友团中');
    // Without this check, anybody who can see the house could remove another relative by asking to
    // leave.
    if (isLeaving && userId !== call.user.id) fail(403, '仅有业主能操作');
    estate.relatives = estate.relatives.filter(it => it !== userId);
    delete estate.relations?.[userId];
  });
}
