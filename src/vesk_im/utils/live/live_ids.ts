import { imContext } from '../../im_context';

type RoomId = string | number | null | undefined;

/** The chat group of a public live room. */
export const liveGroupId = (roomId: RoomId) => `group${roomId}`;

/** The anchor's account at the message service. */
export const liveAnchorId = (roomId: RoomId) => `anchor-${roomId}`;

/** The URL of the stream for the room's viewers. */
export const liveStreamUrl = (roomId: RoomId) =>
  `${imContext.liveUrl}${imContext.trtcAppId}_public_app_${roomId}.flv`;
