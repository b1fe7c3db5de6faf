import { messageTemplate } from '../../seed/chat/message_template';
import type { World } from '../../world';

/** How the platform's messages look, for apps that have an older idea of it. */
export default function messageTemplates({ server }: World) {
  server.get('/templates/user_message_template.json', (_, reply) =>
    reply.type('application/json').send(messageTemplate.text),
  );
}
