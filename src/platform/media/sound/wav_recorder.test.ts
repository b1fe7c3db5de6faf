import { files } from '../../storage/files';
import { openMicrophone } from './microphone';
import { toWav } from './wav';
import { WavRecorder } from './wav_recorder';

jest.mock('./microphone', () => ({ openMicrophone: jest.fn() }));

function setUp() {
  const recorder = new WavRecorder();
  const story: unknown[] = [];
  const written: Uint8Array[] = [];
  const close = jest.fn();
  const open = jest.mocked(openMicrophone).mockReset().mockResolvedValue({ sampleRate: 48_000, close });
  jest.spyOn(files, 'write').mockImplementation(async (_, next) => void written.push((await next())!));
  recorder.started.listen(() => story.push('started'));
  recorder.stopped.listen(it => story.push(it));
  recorder.amplitude.listen(it => story.push(it.toFixed(1)));
  const hear = (count: number, value: number) => open.mock.lastCall![0](new Float32Array(count).fill(value));
  return { recorder, story, written, close, open, hear };
}

it('writes a recording as a WAV file with 16,000 samples a second', async () => {
  const { recorder, story, written, close, hear } = setUp();
  await recorder.start('/a.wav');
  hear(72_000, 0.1);
  await Promise.all([recorder.stop(), recorder.stop()]);
  expect(story).toEqual(['started', '0.6', { path: '/a.wav', seconds: 1.5 }]);
  expect(close).toHaveBeenCalledTimes(1);

  const file = Buffer.from(written[0]!);
  expect(file.toString('latin1', 0, 40)).toMatch(/^RIFF.{4}WAVEfmt .{20}data$/s);
  expect([4, 24, 28, 40].map(it => file.readUInt32LE(it))).toEqual([48_036, 16_000, 32_000, 48_000]);
  expect([file.length, file.readInt16LE(44), file.readInt16LE(file.length - 2)]).toEqual([
    48_044, 3277, 3277,
  ]);
});

it.each([
  ['a quiet voice', 0.02, 0.1],
  ['a hardly audible voice', 0.001, 0.008],
  ['a loud voice', 0.5, 0.5],
])('changes the level of %s from %d to %d despite a loud knock', async (_, heard, written) => {
  const { bytes } = toWav(
    [...Array.from({ length: 19 }, () => heard), 1].map(it => new Float32Array(160).fill(it)),
    16_000,
  );
  expect(Buffer.from(bytes).readInt16LE(44) / 0x7fff).toBeCloseTo(written, 3);
});

it.each([
  ['stop', [{ path: '/a.wav', seconds: 0 }]],
  ['dispose', []],
] as const)('closes the microphone if it opens only after a call of `%s`', async (end, expected) => {
  const { recorder, story, written, close } = setUp();
  const start = recorder.start('/a.wav');
  void recorder[end]();
  await start;
  expect([story, written, close.mock.calls.length]).toEqual([expected, [], 1]);
});

it('can record after a refused attempt, and reports 0 seconds when the disk is full', async () => {
  const { recorder, story, open, hear } = setUp();
  open.mockRejectedValueOnce(new Error('refused'));
  expect(await recorder.start('/a.wav')).toBe(false);
  expect(await recorder.start('/b.wav')).toBe(true);
  hear(48_000, 0);
  jest.spyOn(files, 'write').mockRejectedValue(new Error('full'));
  await recorder.stop();
  expect(story).toEqual(['started', '0.0', { path: '/b.wav', seconds: 0 }]);
});
