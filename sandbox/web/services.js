// Functions for the web pages of services, cameras and questionnaires. Only HTML files import them, so tools that look
// for unused exports wrongly list them.

export const query = new URLSearchParams(location.search);

export const byId = id => document.getElementById(id);

export const tellApp = (channel, message = {}) => window[channel]?.postMessage(JSON.stringify(message));

/** Creates an element with properties and children. Texts are never parsed as HTML. */
export function make(tag, properties = {}, ...children) {
  const element = Object.assign(document.createElement(tag), properties);
  element.append(...children);
  return element;
}

/** Asks the app for the session's token, which the app gives to the platform's own pages only. */
export const askForToken = () =>
  new Promise(resolve => {
    window._APP_EVENT_onNeedToken = resolve;
    tellApp('_APP_ACTION_getAccessToken');
  });

/** Returns the data of the reply, or throws an error with a message for the user. With a `body` it sends a POST. */
export async function askServer(path, { token = '', body } = {}) {
  const reply = await fetch(`/app/${path}`, {
    method: body ? 'POST' : 'GET',
    headers: { accessToken: token, ...(body && { 'content-type': 'application/json' }) },
    body: body && JSON.stringify(body),
  })
    .then(it => it.json())
    .catch(() => ({}));
  if (reply.code !== 1) throw new Error(reply.message || '网络开小差了，请稍后再试');
  return reply.data;
}

/** Shows the page's `main` element after `fill` has filled it, or an error with a button to retry. */
export async function load(fill) {
  byId('back')?.addEventListener('click', () => tellApp('_APP_ACTION_pageBack'));
  try {
    await fill();
    document.querySelector('main').hidden = false;
  } catch (error) {
    const retry = make('button', { onclick: () => location.reload() }, '刷新重试');
    document.body.append(make('section', { className: 'fault' }, make('p', {}, error.message), retry));
  }
}

/** Calls `send` when the user submits the form, ignores further taps meanwhile, and shows errors in a toast. */
export function onSubmit(send) {
  const button = document.querySelector('.main');
  document.querySelector('form').addEventListener('submit', async event => {
    event.preventDefault();
    if (button.disabled) return;
    button.disabled = true;
    try {
      await send(new FormData(event.target));
    } catch (error) {
      tellApp('_APP_ACTION_toast', { type: 2, text: error.message });
      button.disabled = false;
    }
  });
}

export const titleOf = ({ goodsName, workerTypeName }) =>
  goodsName ?? ['工人服务', ...(workerTypeName ?? [])].join(' · ');

export const stageRows = stages =>
  (stages ?? []).map(({ stageName, status }) =>
    make(
      'li',
      {},
      stageName,
      make('span', { className: `state${status}` }, ['未开始', '进行中', '已完成'][status]),
    ),
  );
