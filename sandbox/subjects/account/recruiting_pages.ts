/*
 * Serves two static invitation pages whose buttons call back into the app through JavaScript
 * channels, one to open the designer application and one to phone the recruiter. The HTML is built
 * once when the module loads, and its address placeholders are filled in for each request.
 */
import { fillInAddresses } from '../../addresses';
import type { World } from '../../world';
import { page } from '../app/web_site';

/**
 * `action` ends up in an attribute with single quotes, so it may contain double quotes, as both
 * callers do, but no single ones. All texts are inserted without escaping and have to be valid
 * HTML.
 */
const invitation = (picture: string, points: Record<string, string>, action: string, label: string) => `
  <img src="{storage}${picture}.webp" alt="" style="width: 100%; height: 180px; object-fit: cover; border-radius: 8px" />
  ${Object.entries(points)
    .map(([heading, text]) => `<h2>${heading}</h2><p>${text}</p>`)
    .join('')}
  <button
    style="width: 100%; margin-top: 16px; padding: 12px; background: #35c4c4; color: #fff; font-size: 16px"
    onclick='${action}'
  >${label}</button>`;

const PAGES = {
  'designer-apply': page(
    '成为云设计师',
    invitation(
      'cases/living_room_nordic_wide',
      {
        平台派单: '按所在城市和擅长的方向匹配业主，设计费由平台托管。',
        四步入驻: '填写申请，通过审核，完成闯关，即可开通服务者账号。',
      },
      '_APP_ACTION_jumpToApplyDesigner.postMessage("")',
      '立即申请',
    ),
  ),
  'worker-apply': page(
    '成为工人',
    invitation(
      'sites/tiles',
      {
        就近接单: '水电、泥瓦、木作、油漆各工种均可报名，验收后三天内结算工费。',
        报名方式: '准备好身份证和三张过往工地的照片，致电招募专员预约面试。',
      },
      '_APP_ACTION_callPhone.postMessage(JSON.stringify({ phone: "4008001234" }))',
      '电话报名',
    ),
  ),
};

/** The web pages that the Mine tab invites designers and workers with. */
export default function recruitingPages({ server }: World) {
  for (const [folder, html] of Object.entries(PAGES))
    server.get(`/static/${folder}/index.html`, (request, reply) =>
      reply.type('text/html').send(fillInAddresses(html, request)),
    );
}
