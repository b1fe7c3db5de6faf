/*
 * Runs `knownPerson` against a mocked profile lookup that answers with a name, an empty name,
 * null, an error or not at all.
 */
import { UserEntity } from '@/easy_im/entity/user_entity';

import { AppImClient } from './app_im_client';
import { knownPerson } from './known_person';

const claimed = { name: '客服小唐', faceUrl: 'official.webp' };

test.each([
  ['has a name', async () => UserEntity.fromJson({ nickName: '王五' }), { name: '王五', faceUrl: null }],
  ['has no name', async () => UserEntity.fromJson({ nickName: '' }), claimed],
  ['is unknown', async () => null, claimed],
  ['cannot be loaded', () => Promise.reject(new Error('offline')), claimed],
  ['does not load in time', () => new Promise<null>(() => {}), claimed],
])(
  'the name in a user’s profile replaces the claimed one, which is the fallback for a user who has none (here: a user who %s)',
  async (_, answer, person) => {
    // Must come before the call, so that its timeout runs on the fake clock.
    jest.useFakeTimers();
    jest.spyOn(AppImClient.instance.userManager, 'getUserInfo').mockImplementation(answer);
    const asked = knownPerson('brask_5', claimed);
    // Beyond the limit of 2000 ms, so the lookup that does not answer has timed out. Awaiting
    // `asked` before this would hang.
    await jest.advanceTimersByTimeAsync(3000);
    expect(await asked).toEqual(person);
  },
);
