import { randomBytes, randomInt, randomUUID } from 'node:crypto';

import { fail } from '../../call';
import type { World } from '../../world';

/** Text messages with a verification code, and the captcha that has to be solved for each. */
export default function sms({ server, openApi, smsCodes }: World) {
  const answers = new Map<string, number>();
  /** Tokens of solved captchas. Each is valid for one text message. */
  const proofs = new Set<string>();

  server.post('/captcha/question', async () => {
    const [one, other] = [randomInt(1, 10), randomInt(1, 10)];
    const id = randomUUID();
    answers.set(id, one + other);
    const first = one + other - randomInt(0, 3);
    return { id, question: `${one} + ${other} = ?`, choices: [first, first + 1, first + 2] };
  });

  server.post<{ Body: { id: string; choice: number } }>('/captcha/answer', async ({ body }) => {
    const isRight = answers.get(body.id) === body.choice;
    answers.delete(body.id);
    if (!isRight) return { validate: null };
    const validate = randomBytes(16).toString('hex');
    proofs.add(validate);
    return { validate };
  });

  openApi.post('sms/sendSms/v2', call => {
    if (!proofs.delete(call.text('neCaptchaValidate', ''))) fail(400, '安全验证已失效，请重新验证');
    smsCodes.send(call.text('phone'));
    return { result: true };
  });
}
