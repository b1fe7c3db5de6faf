// Helpers for public live rooms, for journeys and benchmarks.
import { button } from './finders';
import { swipe } from './fingers';
import type { Phone } from './phone';

interface RoomState {
  viewers: string[];
  signals: { from: string; type: string; action: number }[];
  heartbeats: Record<string, number>;
  /** The users who are connected to the room's audio and video. */
  members: { userId: string; audio: unknown; video: unknown }[];
}

/**
 * Tells the fake anchor of the first room, or of `roomId`, what to do, and returns the state of the room. The commands
 * are in `sandbox/subjects/live/live_anchors.ts`.
 */
export const anchor = async (phone: Phone, wish: object = {}) =>
  (await phone.sandbox('anchor', wish)) as unknown as RoomState;

/** Waits for the video of the room with this anchor. */
export async function seesRoom(phone: Phone, hostName: string) {
  await button(phone, hostName).waitFor();
  await phone.page.getByText('加载中...').waitFor({ state: 'detached' });
}

/** Enters the first room, without the guide for new users. Its fake anchor does only what the test tells it to. */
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
