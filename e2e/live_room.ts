// What journeys and benches do in a public live room.
import { button } from './finders';
import { swipe } from './fingers';
import type { Phone } from './phone';

interface RoomState {
  viewers: string[];
  signals: { from: string; type: string; action: number }[];
  heartbeats: Record<string, number>;
  /** Of the real-time room. */
  members: { userId: string; audio: unknown; video: unknown }[];
}

/** Lets the anchor of the first room, or of `roomId`, do something; see `sandbox/subjects/live/live_anchors.ts`. */
export const anchor = async (phone: Phone, wish: object = {}) =>
  (await phone.sandbox('anchor', wish)) as unknown as RoomState;

/** Waits for the picture of the room with this anchor. */
export async function seesRoom(phone: Phone, hostName: string) {
  await button(phone, hostName).waitFor();
  await phone.page.getByText('加载中...').waitFor({ state: 'detached' });
}

/** The first room, past the guide, with an anchor who waits to be told what to do. */
export async function enterRoom(phone: Phone) {
  await anchor(phone, { quiet: true });
  const { length } = (await anchor(phone)).viewers;
  await phone.page.addInitScript(
    `if (origin !== "null") localStorage["preferences/pub_live_first_use"] = "1"`,
  );
  await phone.open('/live/rollLivePage');
  await seesRoom(phone, '知夏聊设计');
  await phone.until(async () => (await anchor(phone)).viewers.length > length);
}

export const swipeOn = ({ page }: Phone) => swipe(page, [200, 560], [200, 70]);
