import { OnePress } from './one_press';

const later = <T>(outcome: T) => jest.fn(() => Promise.resolve(outcome));

test.each([
  ['a failure', false, null, [false, null, false]],
  ['a success', true, null, ['saved', null, 'saved']],
  ['a success with `shutAfterSuccess`', true, { shutAfterSuccess: true }, ['saved', null, null]],
  ['a failure with `shutAfterSuccess`', false, { shutAfterSuccess: true }, [false, null, false]],
])(
  'ignores presses while the work runs, and after a success with `shutAfterSuccess`: %s',
  async (_, succeeds, options, answers) => {
    const press = new OnePress(options ?? {});
    const work = later(succeeds && 'saved');
    const pair = await Promise.all([press.run(work), press.run(work)]);
    expect([...pair, await press.run(work)]).toEqual(answers);
  },
);

test('an error is thrown to the caller and frees the button; other buttons work meanwhile', async () => {
  const press = new OnePress();
  const failing = press.run(() => Promise.reject(new Error('no network')), 'photo');
  expect(await press.run(later('asked'), 'question')).toBe('asked');
  await expect(failing).rejects.toThrow('no network');
  expect(press.isTaken('photo')).toBe(false);
});
