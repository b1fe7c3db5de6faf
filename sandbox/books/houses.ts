import { type Call, fail } from '../call';
import { type Estate, estateSeed } from '../seed/houses/estates';
import type { Store } from '../store';

/** The users' houses, with checks of the right to see or change them. */
export class Houses {
  readonly all: Estate[];

  constructor(store: Store) {
    this.all = store.open('estates', estateSeed);
  }

  /** The user's own houses, and those whose owner has added the user as a relative. */
  seenBy(userId: number) {
    return this.all.filter(it => it.braskId === userId || it.relatives.includes(userId));
  }

  toSee({ user }: Call, estateId: number): Estate {
    return this.seenBy(user.id).find(it => it.id === estateId) ?? fail(404, '房屋不存在');
  }

  toChange(call: Call, estateId: number): Estate {
    const estate = this.toSee(call, estateId);
    return estate.braskId === call.user.id ? estate : fail(403, '仅有业主能操作');
  }
}

export const nextId = (taken: readonly { id: number }[]) => Math.max(0, ...taken.map(it => it.id)) + 1;

/** Reads the list `name` from the body of a call. Refuses the call if that is no list of objects. */
export function listIn<T extends object>(holder: object, name: string): T[] {
  const list: unknown = (holder as Record<string, unknown>)[name];
  const isList = Array.isArray(list) && list.every(it => typeof it === 'object' && it !== null);
  return isList ? list : fail(400, `参数错误: ${name}`);
}
