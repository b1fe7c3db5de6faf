/*
 * Pins down how a service record reads and writes its nested records and lists.
 */
import { ServiceResEntity } from './service_res_entity';

it('writes nested records only if they are set, but always writes lists of strings', () => {
  const json = ServiceResEntity.fromJson({ id: 1, stages: [] }).toJson();
  expect(json).toMatchObject({ stages: [], imgList: null, workerTypeName: null });
  // Looks for the keys themselves, since an unset nested record must be left out, not written as
  // null.
  expect(['equipments', 'serveChatGroup', 'comment', 'extra'].filter(it => it in json)).toEqual([]);
});

it('throws for a field of the wrong type in `butlerChatGroup`, but accepts one in `serveChatGroup`', () => {
  const group = { unWorked: 'yes' };
  // The wrong type comes through unchanged as a string.
  expect(ServiceResEntity.fromJson({ serveChatGroup: group }).serveChatGroup?.unWorked).toBe('yes');
  expect(() => ServiceResEntity.fromJson({ butlerChatGroup: group })).toThrow(TypeError);
});
