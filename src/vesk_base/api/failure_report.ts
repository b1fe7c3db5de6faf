import type { HttpData } from '@/wexa_http/http_data';
import { maskPersonalData, maskSecrets } from '@/wexa_http/mask_secrets';

import { VeskBase } from '../vesk_base';
import { DingTalkApi } from './ding_talk_api';

const LIMIT = 1000;

/** Reports a failed call to the team's chat. `session` is the token the call was made with, so that it gets masked. */
export function reportFailure(data: HttpData<unknown>, session: string | null) {
  const { response } = data;
  const robotToken = VeskBase.dingTalkAccessToken;
  if (!robotToken || data.success || !response) return;
  if (response.statusCode === 0 && response.clientError === null) return;

  const markdown = { title: 'App调用接口发生异常', text: reportText(data, [session, VeskBase.accessToken]) };
  const at = { atMobiles: [], isAtAll: true };
  void new DingTalkApi(robotToken).start({ msgtype: 'markdown', markdown, at });
}

/** The parameters as JSON. Texts are masked, since users may have typed them; numbers, flags and numeric ids stay. */
const fieldsOf = (params: unknown) =>
  JSON.stringify(params, (name, value: unknown) => {
    const isPlain = typeof value !== 'string' || !value || (/id$/i.test(name) && /^\d+$/.test(value));
    return isPlain ? value : '***';
  });

function reportText({ options, params, response }: HttpData<unknown>, known: (string | null)[]): string {
  const mask = (text: string, isRequest: boolean) =>
    maskPersonalData(maskSecrets(text, { isRequest, known }));
  const { accessToken: _, ...headers } = options?.headers ?? {};
  const paramsJson = mask(fieldsOf(params) ?? '', true);
  const { errorType, clientError, body } = response!;
  const bodyText = typeof body === 'string' ? body : JSON.stringify(body);
  const outcome = body !== null ? `接口数据:${bodyText}` : clientError ? `错误信息:${clientError}` : '';
  const sections = {
    接口地址: mask(options?.url ?? '', true),
    接口响应头: JSON.stringify(headers),
    接口参数: paramsJson.length > LIMIT ? paramsJson.slice(0, LIMIT - 1) : paramsJson,
    错误类型: errorType ? `网络错误类型:${errorType}` : '',
    '接口返回数据/错误信息': mask(outcome, false),
  };
  return Object.entries(sections)
    .map(([heading, value]) => `> ### ${heading}\n> ${value}`)
    .join('\n\n');
}
