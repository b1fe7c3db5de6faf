import { ServiceResEntity } from './service_res_entity';

it('writes the records inside only when it has them, and lists of texts always', () => {
  const json = ServiceResEntity.fromJson({ id: 1, stages: [] }).toJson();
  expect(json).toMatchObject({ stages: [], imgList: null, workerTypeName: null });
  expect(['equipments', 'serveChatGroup', 'comment', 'extra'].filter(it => it in json)).toEqual([]);
});

it("is stricter with the butler's group than with the service's", () => {
  const group = { unWorked: 'yes' };
  expect(ServiceResEntity.fromJson({ serveChatGroup: group }).serveChatGroup?.unWorked).toBe('yes');
  expect(() => ServiceResEntity.fromJson({ butlerChatGroup: group })).toThrow(TypeError);
});
