import { within } from '@/platform/within';

const TIMEOUT = 10_000;

/** What a server refuses with; its message is for the user. */
export class Refusal extends Error {}

export type AskServer = <T>(path: string, body?: object) => Promise<T>;

/** The way to an SDK's own server, whose address ends in "/". */
export const askServer =
  (server: string): AskServer =>
  (path, body = {}) =>
    within(TIMEOUT, ask(server + path, body));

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
