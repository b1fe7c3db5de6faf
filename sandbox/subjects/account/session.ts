import type { FastifyReply, FastifyRequest } from 'fastify';

import type { Account } from '../../accounts';
import { Refusal } from '../../call';
import { Passwords } from '../../passwords';
import type { World } from '../../world';

/** Sign-in and sign-out, and the vendor's server that the sign-in SDK calls. */
export default function session({ api, openApi, accounts, signatures, smsCodes, server, store }: World) {
  const passwords = new Passwords(store);

  const sessionOf = (account: Account, accessToken: string) => ({
    ...account,
    accessToken,
    userSign: signatures.issue(account.tid),
  });
  const tokenOf = (headers: Record<string, unknown>) => String(headers.accesstoken);

  /** Starts a session and ends the user's earlier ones: a user can be signed in on one device only. */
  function signIn(phone: string) {
    const account = accounts.ofPhone(phone);
    accounts.expire(account);
    return sessionOf(account, accounts.signIn(account));
  }

  openApi.post('sms/checkCode', call => {
    const phone = call.text('phone');
    smsCodes.check(phone, call.text('code'));
    return signIn(phone);
  });
  openApi.post('oauth/login', call => {
    const phone = call.text('phone');
    passwords.check(phone, call.text('password'));
    return signIn(phone);
  });

  api.post('oauth/zentro/login', ({ user, request }) => sessionOf(user, tokenOf(request.headers)));
  api.get('oauth/zentro/info', ({ user, request }) => sessionOf(user, tokenOf(request.headers)));
  api.post('oauth/zentro/logout', ({ request }) => accounts.signOut(tokenOf(request.headers)));
  api.get('oauth/user', ({ user, request }) => sessionOf(user, tokenOf(request.headers)));
  api.put('oauth/user/status', call => void call.int('status'));
  api.post('userLoginRecord/insert', () => null);
  api.post('oauth/user/bind/push', call => {
    call.int('pushServerType');
    call.text('equipmentCode');
  });

  /** Defines an endpoint for our fake of the sign-in SDK, which shows the message of an error to the user. */
  const zentro = <Body>(path: string, answer: (body: Body) => object) =>
    server.post(`/zentro/${path}`, async (request: FastifyRequest, reply: FastifyReply) => {
      try {
        return answer(request.body as Body);
      } catch (error) {
        if (!(error instanceof Refusal)) throw error;
        return reply.code(403).send({ message: error.message });
      }
    });

  /** Returns the text message, because the sandbox cannot send it to a phone. */
  zentro<{ phone: string }>('sendCode', ({ phone }) => ({ text: smsCodes.send(phone) }));

  zentro<{ phone: string; code: string }>('login', ({ phone, code }) => {
    smsCodes.check(phone, code);
    const { accessToken, name, id } = signIn(phone);
    return { SCN: accessToken, loginName: phone, nikeName: name, profileID: String(id) };
  });

  zentro<{ SCN: string }>('check', ({ SCN }) => ({ valid: accounts.ofSession(SCN) !== null }));
}
