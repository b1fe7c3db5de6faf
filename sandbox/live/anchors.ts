import { RtcRooms } from '../rtc/rtc_rooms';
import { liveSeed } from '../seed/live/lives';
import type { World } from '../world';
import { Anchor } from './anchor';

const all = new WeakMap<object, Anchors>();

/** The simulated anchors of the live rooms that are on the air. Their state is not stored. */
export class Anchors {
  static of(world: World): Anchors {
    if (!all.has(world.server)) all.set(world.server, new Anchors(world));
    return all.get(world.server)!;
  }

  private readonly atWork = new Map<number, Anchor>();

  private constructor(private readonly world: World) {
    RtcRooms.of(world).wasReset.listen(() => [...this.atWork.keys()].forEach(it => this.sendHome(it)));
  }

  get known() {
    return [...this.atWork.values()];
  }

  /** Finds an anchor by room id, group id or the anchor's user id; undefined if the room is not on the air. */
  find(room: number | string | null): Anchor | undefined {
    const roomId = typeof room === 'number' ? room : Number(/^(?:group|anchor-)(\d+)$/.exec(room ?? '')?.[1]);
    const { store, im } = this.world;
    const show = store.open('lives', liveSeed).find(it => it.living && it.roomId === roomId);
    if (!show) return undefined;
    const anchor = this.atWork.get(roomId) ?? new Anchor(show, im, RtcRooms.of(this.world));
    this.atWork.set(roomId, anchor);
    return im.book.group(anchor.groupID) ? anchor : undefined;
  }

  sendHome(roomId: number) {
    const anchor = this.atWork.get(roomId);
    this.atWork.delete(roomId);
    anchor?.end();
  }
}
