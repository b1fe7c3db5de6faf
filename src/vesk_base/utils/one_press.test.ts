import { OnePress } from './one_press';

const later = <T>(outcome: T) => jest.fn(() => Promise.resolve(outcome));

test.each([
  ['a failure', false, null, [false, null, false]],
  ['a success', true, null, ['saved', null, 'saved']],
  ['a success that shuts', true, { shutAfterSuccess: true }, ['saved', null, null]],
  ['a failure of one that shuts', false, { shutAfterSuccess: true }, [false, null, false]],
])(
  '%s: the second press starts nothing, and the third follows the rule',
  async (_, succeeds, options, answers) => {
    const press = new OnePress(options ?? {});
    const work = later(succeeds && 'saved');
    const pair = await Promise.all([press.run(work), press.run(work)]);
    expect([...pair, await press.run(work)]).toEqual(answers);
  },
);

test('an error reaches the caller and frees the button; another button of the same kind never waited', async () => {
  const press = new OnePress();
  const failing = press.run(() => Promise.reject(new Error('no network')), 'photo');
  expect(await press.run(later('asked'), 'question')).toBe('asked');
  await expect(failing).rejects.toThrow('no network');
  expect(press.isTaken('photo')).toBe(false);
});
