import { withTimeout } from '@/platform/with_timeout';

const TIMEOUT = 10_000;

/** Thrown when the server refuses a request. The user is shown this error's message. */
export class Refusal extends Error {}

export type AskServer = <T>(path: string, body?: object) => Promise<T>;

/** Returns a function that posts JSON to a faked SDK's server. `server` is its address, with a "/" at the end. */
export const askServer =
  (server: string): AskServer =>
  (path, body = {}) =>
    withTimeout(TIMEOUT, ask(server + path, body));

async function ask(url: string, body: object) {
  const reply = await fetch(url, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify(body),
  });
  const answer = await reply.json();
  if (!reply.ok) throw new Refusal(answer.message);
  return answer;
}
