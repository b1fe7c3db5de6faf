import { messageTemplate } from '../../seed/chat/message_template';
import type { World } from '../../world';

/** The templates of the cards in chats. The app downloads them to replace the older ones that it was built with. */
export default function messageTemplates({ server }: World) {
  server.get('/templates/user_message_template.json', (_, reply) =>
    reply.type('application/json').send(messageTemplate.text),
  );
}
