import type { PageCookie, WebHostHandle } from './web_host_types';

/**
 * Lets a script run only in pages of these hosts. A page can change what its lists and texts do, but neither its
 * address nor what `===` means.
 */
export const onlyOn = (hosts: readonly string[], script: string) =>
  `if(${['false', ...hosts.map(it => `location.host===${JSON.stringify(it)}`)].join('||')}){${script}}`;

/**
 * Gives the page at an address its cookie; other pages do not even get to see the script. The server has answered
 * without the cookie, so the page is loaded once more, unless the cookie is not kept at all.
 */
export function giveCookie(view: WebHostHandle, url: string, { name, value, domain }: PageCookie) {
  const { host, hostname } = new URL(url);
  const bare = domain.replace(/^\./, '');
  if (!bare || (hostname !== bare && !hostname.endsWith(`.${bare}`))) return;
  const cookie = `${name}=${cookieValue(value)}`;
  view.run(
    `(function(cookie, place) {
      var has = function() { return document.cookie.split('; ').indexOf(cookie) >= 0; };
      if (has()) return;
      document.cookie = cookie + place;
      // In a frame of another site browsers keep only what is for this frame alone.
      if (!has()) document.cookie = cookie + place + '; SameSite=None; Secure; Partitioned';
      if (has()) location.reload();
    })(${JSON.stringify(cookie)}, ${JSON.stringify(`; domain=${bare}; path=/`)});`,
    [host],
  );
}

/** Only what would end the value is escaped: the server reads the session as it is. */
export const cookieValue = (value: string) =>
  value.replace(/[^\x21\x23-\x2B\x2D-\x3A\x3C-\x5B\x5D-\x7E]/g, encodeURIComponent);
