import { setClock } from '../clock';
import { LiveClip } from './live_clip';

const clip = new LiveClip('design_talk');
const SECONDS = 9.6;
/** A time at which the looped clip has reached the given second. */
const momentAt = (second: number) => (SECONDS * 1000 + second) * 1000;

afterEach(() => setClock(null));

/** The type and the timestamp of each tag in an FLV stream. */
function* parts(flv: Buffer) {
  for (let place = 13; place < flv.length; place += 15 + flv.readUIntBE(place + 1, 3)) {
    const isPicture = flv[place] === 9;
    yield {
      isPicture,
      isStart: isPicture && flv[place + 11]! >> 4 === 1,
      time: flv.readUIntBE(place + 4, 3),
    };
  }
}

test('the FLV stream loops the clip with continuous timestamps, until the live ends', async () => {
  setClock(momentAt(8.5));
  const chunks: Buffer[] = [];
  const end = performance.now() + 1500;
  for await (const chunk of clip.broadcast(() => performance.now() < end)) chunks.push(chunk);

  const pictures = [...parts(Buffer.concat(chunks))].filter(it => it.isPicture);
  const [setUp, first, ...rest] = pictures;
  expect([setUp!.time, first!.isStart]).toEqual([0, true]);
  // The stream started at the keyframe at 7.2 seconds, and has passed the end of the clip at 9.6 seconds.
  expect(pictures.at(-1)!.time).toBeGreaterThan(2500);
  rest.forEach((it, index) => expect(it.time - (index ? rest[index - 1]! : first!).time).toBe(100));
});

test('the HLS playlist advances with time, marks where the clip starts again, and is closed after the live', () => {
  setClock(momentAt(1));
  const list = clip.playlist(null);
  const number = (name: string) => Number(new RegExp(`${name}:(\\d+)`).exec(list)![1]);
  expect(list.match(/#EXT-X-DISCONTINUITY\n/g)).toHaveLength(1);
  expect(list).not.toContain('ENDLIST');

  setClock(momentAt(1 + SECONDS));
  expect(clip.playlist(null)).toContain(`#EXT-X-MEDIA-SEQUENCE:${number('MEDIA-SEQUENCE') + 4}\n`);
  expect(clip.playlist(null)).toContain(
    `#EXT-X-DISCONTINUITY-SEQUENCE:${number('DISCONTINUITY-SEQUENCE') + 1}\n`,
  );
  expect(clip.playlist(momentAt(1))).toBe(`${list}#EXT-X-ENDLIST\n`);
});
