/*
 * Checks that a store's data survives a restart, which `open` imitates by creating another store
 * on the same folder.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

import { Store } from './store';

const folder = mkdtempSync(join(tmpdir(), 'store-'));
afterAll(() => {
  rmSync(folder, { recursive: true });
});

const open = (options?: { fresh: boolean }) => {
  const store = new Store(folder, options);
  return { store, likes: store.open('likes', () => [1]), byName: store.open('byName', () => ({ a: 1 })) };
};

test('keeps changes over a restart, and returns to the seed data after a reset or a fresh start', () => {
  const first = open();
  first.likes.push(2);
  Object.assign(first.byName, { b: 2 });
  first.store.save();

  const second = open();
  expect(second).toMatchObject({ likes: [1, 2], byName: { a: 1, b: 2 } });
  // `second` still holds the collections it got before the reset, so this also proves that they
  // are restored in place.
  second.store.reset();
  expect(second).toMatchObject({ likes: [1], byName: { a: 1 } });
  // Needs its own check, because `toMatchObject` ignores additional properties.
  expect(second.byName).not.toHaveProperty('b');
  expect(open().likes).toEqual([1]);

  second.likes.push(3);
  second.store.save();
  expect(open({ fresh: true }).likes).toEqual([1]);
});
