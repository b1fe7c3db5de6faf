import type { PageCookie, WebHostHandle } from './web_host_types';

/**
 * Wraps a script so that it runs only in pages of these origins. A hostile page can override the methods of arrays and
 * strings, but neither `location.origin` nor `===`.
 */
export const onlyOn = (origins: readonly string[], script: string) =>
  `if(${['false', ...origins.map(it => `location.origin===${JSON.stringify(it)}`)].join('||')}){${script}}`;

/** The cookies for which a page was reloaded already, by web view. */
const loadedAgain = new WeakMap<WebHostHandle, Set<string>>();

/**
 * Sets a cookie in the page at `url`, if the page belongs to the cookie's domain; other pages never see the script. The
 * server has answered this page without the cookie, so the page reloads. It does so only once for each value: a server
 * that deletes the cookie, as it does when a session has expired, would cause an endless loop.
 */
export function giveCookie(view: WebHostHandle, url: string, { name, value, domain, isSecure }: PageCookie) {
  const { hostname, origin, protocol } = new URL(url);
  if (isSecure && protocol !== 'https:') return;
  const bare = domain.replace(/^\./, '');
  if (!bare || (hostname !== bare && !hostname.endsWith(`.${bare}`))) return;
  const cookie = `${name}=${cookieValue(value)}`;
  const values = loadedAgain.get(view) ?? new Set();
  const isNew = !values.has(cookie);
  loadedAgain.set(view, values.add(cookie));
  view.run(
    `(function(cookie, place) {
      var has = function() {
        var all = document.cookie.split('; ');
        // Without a session no cookie is needed, unless that of the previous user is still there.
        var isVisitor = ${!value} && !all.some(function(it) { return it.indexOf(cookie) === 0; });
        return isVisitor || all.indexOf(cookie) >= 0;
      };
      if (has()) return;
      document.cookie = cookie + place;
      // In a third-party frame, browsers keep only partitioned cookies.
      if (!has()) document.cookie = cookie + place + '; SameSite=None; Secure; Partitioned';
      if (${isNew} && has()) location.reload();
    })(${JSON.stringify(cookie)}, ${JSON.stringify(`; domain=${bare}; path=/${isSecure ? '; Secure' : ''}`)});`,
    [origin],
  );
}

/** Escapes only characters that a cookie must not contain: the server does not decode the value. */
export const cookieValue = (value: string) =>
  value.replace(/[^\x21\x23-\x2B\x2D-\x3A\x3C-\x5B\x5D-\x7E]/g, encodeURIComponent);

/**
 * Runs before a page's own scripts, and records everything that can play sound, since much of that is not part of the
 * document. The app has to pause it: a web page plays on under other pages, and on phones also in the background.
 */
export const SOUND_SCRIPT = `(function() {
  var players = new Set(), mixers = new Set(), resting = [];
  var watch = function(type, name, note) {
    var own = type && type.prototype[name];
    if (own) type.prototype[name] = function() { note(this); return own.apply(this, arguments); };
  };
  watch(window.HTMLMediaElement, 'play', function(it) { players.add(it); });
  watch(window.AudioNode, 'connect', function(it) { mixers.add(it.context); });
  var all = function() {
    document.querySelectorAll('audio,video').forEach(function(it) { players.add(it); });
    return players;
  };
  window.terravoStops = function() { all().forEach(function(it) { it.pause(); }); };
  window.terravoRests = function(rests) {
    resting.splice(0).forEach(function(goOn) { goOn().catch(function() {}); });
    if (!rests) return;
    all().forEach(function(it) {
      if (it.paused) return;
      it.pause();
      resting.push(function() { return it.play(); });
    });
    mixers.forEach(function(it) {
      if (it.state !== 'running') return;
      it.suspend();
      resting.push(function() { return it.resume(); });
    });
  };
})();`;

/** Calls `tell` with the page's title whenever it changes, as single-page apps do without a new page load. */
export const titleScript = (tell: string) => `(function() {
  var last = '', tell = ${tell};
  var look = function() { if (document.title !== last) tell(last = document.title); };
  var watch = function() {
    look();
    // Documents that are only an image have no <head>.
    var options = { characterData: true, childList: true, subtree: true };
    if (document.head) new MutationObserver(look).observe(document.head, options);
  };
  if (document.readyState === 'loading') document.addEventListener('DOMContentLoaded', watch);
  else watch();
  window.addEventListener('pageshow', function(event) {
    if (event.persisted) tell(last);
  });
})();`;

/**
 * Makes `window.open` without a URL return the page's own window, for iOS. Pages open an empty window before a payment
 * and set its URL later. The app has only one window: Android loads the URL there, but iOS would blank the page.
 */
export const ONE_WINDOW = `(function(open) {
  window.open = function(url) {
    return url && url !== 'about:blank' ? open.apply(window, arguments) : window;
  };
})(window.open);`;

/** Pauses everything that plays in a page, or resumes it. */
export const restSounds = (rests: boolean) => `window.terravoRests&&terravoRests(${rests});`;

/** Pauses everything that plays in a page until the user plays it again. */
export const STOP_SOUNDS = 'window.terravoStops&&terravoStops();';

/** Closes full-screen videos. iOS shows them in a window above the app, where they would cover an incoming call. */
export const LEAVE_FULL_SCREEN = `document.querySelectorAll('video').forEach(function(it) {
  if (it.webkitDisplayingFullscreen) it.webkitExitFullscreen();
});`;
