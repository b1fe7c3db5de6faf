// node art/voice.mjs: makes the voice message of the seeded chats, a few hummed notes. Needs ffmpeg.
import { execFileSync } from 'node:child_process';
import { mkdirSync } from 'node:fs';
import { join } from 'node:path';

const FOLDER = join(import.meta.dirname, '../sandbox/media/voices');
const PITCH = '220*pow(2,mod(floor(t*2)*4,10)/12)';
const HUM = `0.3*sin(PI*mod(t*2,1))*(sin(2*PI*${PITCH}*t)+0.4*sin(4*PI*${PITCH}*t))`;

mkdirSync(FOLDER, { recursive: true });
execFileSync('ffmpeg', [
  ...['-y', '-v', 'error', '-f', 'lavfi', '-i', `aevalsrc='${HUM}':s=8000:d=4`],
  ...['-bitexact', join(FOLDER, 'hum.wav')],
]);
