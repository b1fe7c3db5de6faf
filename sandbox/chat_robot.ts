import type { FastifyInstance } from 'fastify';

/** The developers' chat, to which the app reports failed API calls. `/_test/requests` shows the reports. */
export function chatRobot(server: FastifyInstance) {
  server.post<{ Querystring: { access_token?: string }; Body: { msgtype?: string } }>(
    '/robot/robot/send',
    ({ query, body }) => {
      if (!query.access_token) return { errcode: 300001, errmsg: 'token is not exist' };
      if (body.msgtype !== 'markdown') return { errcode: 400105, errmsg: 'unsupported msgtype' };
      return { errcode: 0, errmsg: 'ok' };
    },
  );
}
