import { ImSession } from './easy_im_session';

/** A fake service that accepts every login, and answers other requests only when the test calls `answer`. */
class SlowService {
  static latest: SlowService;
  onopen?: () => void;
  onmessage?: (event: { data: string }) => void;
  readonly asked: { id: number; method: string }[] = [];

  constructor() {
    SlowService.latest = this;
    setTimeout(() => this.onopen?.());
  }

  send(text: string) {
    const question = JSON.parse(text);
    this.asked.push(question);
    if (question.method === 'login') this.answer(question.id, { last: 0, missed: [] });
  }

  answer(id: number, result: unknown) {
    this.onmessage?.({ data: JSON.stringify({ id, result }) });
  }

  close() {}
}

test('does not time out a request because the phone was asleep meanwhile', async () => {
  jest.useFakeTimers();
  jest.spyOn(globalThis, 'WebSocket').mockImplementation(() => new SlowService() as never);
  const who = { userID: 'anna', userSig: '', device: '' };
  const session = new ImSession('ws://a.test', who, null, () => {});
  const signIn = session.signIn();
  await jest.advanceTimersByTimeAsync(0);
  await signIn;
  const sending = session.ask('sendMessage', {}, 5000);
  jest.setSystemTime(Date.now() + 3_600_000);
  await jest.advanceTimersByTimeAsync(5000);
  SlowService.latest.answer(SlowService.latest.asked.at(-1)!.id, 'sent');
  expect(await sending).toBe('sent');
  session.end();
});
