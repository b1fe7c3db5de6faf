import { UserEntity } from '@/easy_im/entity/user_entity';

import { AppImClient } from './app_im_client';
import { knownPerson } from './known_person';

const claimed = { name: '客服小唐', faceUrl: 'official.webp' };

test.each([
  ['has a name', async () => UserEntity.fromJson({ nickName: '王五' }), { name: '王五', faceUrl: null }],
  ['has none', async () => UserEntity.fromJson({ nickName: '' }), claimed],
  ['is unknown', async () => null, claimed],
  ['cannot be asked for', () => Promise.reject(new Error('offline')), claimed],
  ['is never answered', () => new Promise<null>(() => {}), claimed],
])('somebody who %s', async (_, answer, person) => {
  jest.useFakeTimers();
  jest.spyOn(AppImClient.instance.userManager, 'getUserInfo').mockImplementation(answer);
  const asked = knownPerson('brask_5', claimed);
  await jest.advanceTimersByTimeAsync(3000);
  expect(await asked).toEqual(person);
});
