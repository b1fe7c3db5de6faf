/*
 * Lists the public lives and recordings, serves their video and lets tests start or end a live.
 * The shows in the `lives` store are the shared state: the test switch flips `living` on a show,
 * and the lists, the status check and running streams read that same flag. The switch also notes
 * when a room ended, which the video route needs to serve the playlist of a finished live, and
 * keeps the room's chat group in step.
 */
import { Readable } from 'node:stream';

import type { Json } from '@/vesk_base/entity/record';
import { MediaType, type RollLiveItem } from '@/vesk_im/entity/live/roll_live_entity';

import { now } from '../../clock';
import { Anchors } from '../../live/anchors';
import { LiveClip } from '../../live/live_clip';
import { PrivateRooms } from '../../live/private_rooms';
import { groupOfRoom, liveGroup } from '../../seed/live/live_chats';
import { REPLAY_SKUS } from '../../seed/live/live_shop';
import { videoOf, itemId, LIVE_TYPES, liveId, liveSeed, recordingOf, type Show } from '../../seed/live/lives';
import type { World } from '../../world';

const TYPE_NAMES = {
  [LIVE_TYPES.design]: '设计',
  [LIVE_TYPES.material]: '材料',
  [LIVE_TYPES.construction]: '施工',
};
/** Values of `type` for the tabs that show lives of all types. */
const ALL = -1;
/**
 * Negative like `ALL`, so `listed` applies no type filter to it.
 */
const RECOMMENDED = -2;
const SHOWN_AT_HOME = 8;

/** The public live rooms with their streams, and the recordings of former lives. */
export default function live(world: World) {
  const { openApi, store, server, neighbour, im } = world;
  const shows = store.open('lives', liveSeed);
  // When a room was ended through `/_test/live`, by room id. A show that is off the air without an
  // entry here has no stream at all.
  const ended = new Map<number, number>();
  // One clip per film, so rooms that show the same film share it.
  const clips = new Map<string, LiveClip>();

  /** The lives of a type, or all for a negative `type`. Those on the air come before recordings. */
  const listed = (type: number) =>
    shows
      .filter(it => type < 0 || it.type === type)
      .sort((a, b) => Number(b.living) - Number(a.living))
      .map(toItem);

  // `first` is the tab for all types, whose number and name differ between the two routes below.
  const tabs = (first: { type: number; name: string }) => [
    first,
    ...[LIVE_TYPES.design, LIVE_TYPES.material, LIVE_TYPES.construction].map(type => ({
      type,
      name: TYPE_NAMES[type],
      backgroundImg: null,
    })),
  ];

  openApi.get('publicRoom/listType/-1', () => tabs({ type: ALL, name: '全部' }));
  openApi.get(`publicRoom/listType/${RECOMMENDED}`, () => tabs({ type: RECOMMENDED, name: '推荐' }));
  openApi.get('publicRoom/roomMedia', call => call.paged(listed(call.int('type'))));
  openApi.get('publicRoom/recommedRoomMedia', () => {
    // Sends a single page. The totals count the items sent, not those that exist: of 12 lives, 8
    // are listed, and `end` and `totalRows` are 8.
    const first = (type: number) => {
      const list = listed(type).slice(0, SHOWN_AT_HOME);
      return { start: 0, end: list.length, page: 1, rows: 10, totalPage: 1, totalRows: list.length, list };
    };
    return {
      recommedList: first(RECOMMENDED),
      designList: first(LIVE_TYPES.design),
      materialsList: first(LIVE_TYPES.material),
      constructionList: first(LIVE_TYPES.construction),
    };
  });
  openApi.get('live/:id', call => {
    const id = call.int('id');
    // The id may be the item id of a public show or the id of a private room. A public show counts
    // only while it is on the air.
    return { living: shows.some(it => it.living && itemId(it) === id) || !!PrivateRooms.of(world).find(id) };
  });

  neighbour.get<{ Params: { file: string } }>('/live/:file', (request, reply) => {
    // `preview_88001.flv` gives room "88001" and kind "flv". For a name that does not match,
    // `room` is undefined and becomes NaN, which equals no room id, so the request ends in the 404
    // below.
    const [, room, kind] = /_(\d+)\.(flv|m3u8)$/.exec(request.params.file) ?? [];
    const show = shows.find(it => it.roomId === Number(room));
    // Null has two meanings here: the show is still running, or no end is known. The next
    // condition tells them apart by `living`.
    const end = show?.living ? null : (ended.get(Number(room)) ?? null);
    // A running show has both formats. After its end only the playlist is left, and only if the
    // time of the end is known.
    if (!show || (!show.living && (kind === 'flv' || end === null)))
      return reply.code(404).send('Not on the air');

    const film = videoOf(show);
    const clip = clips.get(film) ?? new LiveClip(film);
    clips.set(film, clip);
    // The playlist depends on whether and when the show ended, so a cached copy could hide the end
    // from the player.
    void reply.header('cache-control', 'no-store');
    if (kind === 'm3u8') return reply.type('application/vnd.apple.mpegurl').send(clip.playlist(end));
    // The clip gets a function, not the current value, so that it can notice during the broadcast
    // that the show has ended.
    return reply.type('video/x-flv').send(Readable.from(clip.broadcast(() => show.living)));
  });

  /** Starts (`living: true`) or ends the live of a room. The ids of the rooms begin with 88001. */
  server.post<{ Body: { roomId: number; living: boolean } }>('/_test/live', async ({ body }, reply) => {
    const show = shows.find(it => it.roomId === body.roomId);
    if (!show) return reply.code(404).send(`There is no room ${body.roomId}`);
    show.living = body.living;
    // A restarted live must lose its old end. Ending a room again replaces the time with the
    // latest one.
    if (body.living) ended.delete(show.roomId);
    else ended.set(show.roomId, now());

    // The group is looked up first so that repeated calls do no harm: a second start adds no
    // second group, and a second end has none to dismiss.
    const group = im.book.group(groupOfRoom(show.roomId));
    if (body.living && !group) im.book.addGroup(liveGroup(show));
    if (!body.living && group) im.dismissGroup(group.groupID);
    if (!body.living) Anchors.of(world).sendHome(show.roomId);
    return {};
  });
}

/**
 * The app expects a different wrapper for each kind: `roomLiveMediaVO` for a show on the air,
 * `roomVideoMediaVO` for a recording. `viewers` is sent as `onLineCount` in the first and as
 * `viewsCount` in the second.
 */
function toItem(show: Show): Json<RollLiveItem> {
  const { host, living, picture, roomId, title, type, viewers } = show;
  const cover = `{storage}live/${picture}.webp`;
  const common = {
    id: itemId(show),
    roomId,
    title,
    type,
    typeName: TYPE_NAMES[type],
    thumbnail: cover,
    scaleImg: cover,
    anchor: {
      id: host.id,
      name: host.name,
      nickname: host.nickname,
      avatar: `{storage}live/host_${host.picture}.webp`,
    },
  };
  if (living)
    return {
      mediaType: MediaType.live,
      roomLiveMediaVO: {
        ...common,
        liveId: liveId(show),
        anchorJob: host.job,
        designerId: host.id,
        onLineCount: viewers,
        coverImg: cover,
        livePreview: `{live}preview_${roomId}.flv`,
        typeTag: TYPE_NAMES[type],
      },
    };
  return {
    mediaType: MediaType.replay,
    roomVideoMediaVO: {
      ...common,
      viewsCount: viewers,
      likeCount: show.likes,
      skuCount: REPLAY_SKUS.length,
      videoUrl: recordingOf(show),
    },
  };
}
