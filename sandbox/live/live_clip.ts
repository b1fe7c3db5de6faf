import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';

import { now } from '../clock';

/** A tag of an FLV file: a video frame, some audio, or settings for the decoder. */
interface Tag {
  time: number;
  /** True for a keyframe: playback can start only there. */
  isStart: boolean;
  /** True for the decoder's settings, with which every stream has to begin. */
  isSetUp: boolean;
  bytes: Buffer;
}

const HEADER = 13;
const TAG_HEADER = 11;
const AUDIO = 8;
const VIDEO = 9;
/** The packet type that marks the end of the video. */
const END = 2;
/** Milliseconds of video that are sent in advance, so that players do not have to buffer. */
const LEAD = 1500;
/** Milliseconds between two chunks of the stream. */
const BEAT = 200;
const PIECES_IN_LIST = 4;

/** A short video that is looped as if it were live. All viewers see the same moment of it. */
export class LiveClip {
  private readonly header: Buffer;
  private readonly setUp: Tag[];
  private readonly tags: Tag[];
  /** The HLS segments, as byte ranges of one file. */
  private readonly pieces: { duration: number; range: string }[];
  /** The byte range of the initialization section, which a player reads before the first segment. */
  private readonly start: string;
  private readonly duration: number;

  constructor(private readonly name: string) {
    const path = join(__dirname, '../media/live', name);
    const flv = readFileSync(`${path}.flv`);
    this.header = flv.subarray(0, HEADER);
    const all = readTags(flv);
    this.setUp = all.filter(it => it.isSetUp);
    this.tags = all.filter(it => !it.isSetUp);

    const list = readFileSync(`${path}.m3u8`, 'utf8');
    this.pieces = [...list.matchAll(/#EXTINF:([\d.]+),\s*#EXT-X-BYTERANGE:(\S+)/g)].map(it => ({
      duration: Number(it[1]) * 1000,
      range: it[2]!,
    }));
    this.start = /#EXT-X-MAP:.*BYTERANGE="(.*)"/.exec(list)![1]!;
    this.duration = this.pieces.reduce((sum, it) => sum + it.duration, 0);
  }

  /** Streams the clip as FLV, from its current moment until `isOn` returns false. */
  async *broadcast(isOn: () => boolean): AsyncGenerator<Buffer> {
    yield Buffer.concat([this.header, ...this.setUp.map(it => at(it, 0))]);
    const place = now() % this.duration;
    let next = Math.max(
      this.tags.findLastIndex(it => it.isStart && it.time <= place),
      0,
    );
    const first = this.tags[next]!.time;
    const begun = performance.now();
    let rounds = 0;
    while (isOn()) {
      const due: Buffer[] = [];
      const limit = performance.now() - begun + LEAD;
      for (;;) {
        const time = this.tags[next]!.time + rounds * this.duration - first;
        if (time > limit) break;
        due.push(at(this.tags[next]!, time));
        if (++next < this.tags.length) continue;
        next = 0;
        rounds++;
      }
      if (due.length) yield Buffer.concat(due);
      await wait(BEAT);
    }
  }

  /** The clip as an HLS playlist of its current moment. `end` is the time at which the live has ended, or null. */
  playlist(end: number | null): string {
    const count = this.pieces.length;
    const last = Math.floor((end ?? now()) / (this.duration / count));
    const first = last - PIECES_IN_LIST + 1;
    const file = `../storage/live/${this.name}.m4s`;
    const lines = Array.from({ length: PIECES_IN_LIST }, (_, index) => {
      const place = (first + index) % count;
      const { duration, range } = this.pieces[place]!;
      return [
        ...(place === 0 && index > 0 ? ['#EXT-X-DISCONTINUITY'] : []),
        `#EXTINF:${(duration / 1000).toFixed(3)},`,
        `#EXT-X-BYTERANGE:${range}`,
        file,
      ];
    });
    return [
      '#EXTM3U',
      '#EXT-X-VERSION:7',
      `#EXT-X-TARGETDURATION:${Math.ceil(Math.max(...this.pieces.map(it => it.duration)) / 1000)}`,
      `#EXT-X-MEDIA-SEQUENCE:${first}`,
      `#EXT-X-DISCONTINUITY-SEQUENCE:${Math.floor(first / count)}`,
      `#EXT-X-MAP:URI="${file}",BYTERANGE="${this.start}"`,
      ...lines.flat(),
      ...(end === null ? [] : ['#EXT-X-ENDLIST']),
      '',
    ].join('\n');
  }
}

function readTags(flv: Buffer): Tag[] {
  const tags: Tag[] = [];
  for (let place = HEADER; place < flv.length;) {
    const end = place + TAG_HEADER + flv.readUIntBE(place + 1, 3) + 4;
    const bytes = flv.subarray(place, end);
    const [kind, codec, packet] = [bytes[0], bytes[TAG_HEADER]!, bytes[TAG_HEADER + 1]];
    place = end;
    if (kind === VIDEO && packet === END) continue;
    tags.push({
      time: (bytes[7]! << 24) | bytes.readUIntBE(4, 3),
      isStart: kind === VIDEO && codec >> 4 === 1,
      isSetUp: (kind !== AUDIO && kind !== VIDEO) || packet === 0,
      bytes,
    });
  }
  return tags;
}

/** Copies a tag with another timestamp. */
function at({ bytes }: Tag, time: number): Buffer {
  const copy = Buffer.from(bytes);
  const whole = Math.round(time);
  copy.writeUIntBE(whole & 0xffffff, 4, 3);
  copy[7] = (whole >> 24) & 0xff;
  return copy;
}
