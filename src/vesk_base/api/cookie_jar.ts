import { parseSetCookie } from 'set-cookie-parser';

interface Cookie {
  origin: string;
  path: string;
  name: string;
  value: string;
  /** In milliseconds since the epoch. */
  expires: number;
}

/** Keeps cookies in memory, and sends each one only to the server that has set it. */
export class CookieJar {
  private cookies: Cookie[] = [];

  /** `headers` are the values of "set-cookie"; on phones, several cookies are joined into one value. */
  store(url: string, headers: string[]) {
    const { origin, pathname } = new URL(url);
    for (const cookie of parseSetCookie(headers, { split: true, decodeValues: false, silent: true })) {
      const { name, value, maxAge } = cookie;
      const path = cookie.path?.startsWith('/')
        ? cookie.path
        : pathname.slice(0, pathname.lastIndexOf('/') + 1);
      const expires =
        maxAge === undefined ? (cookie.expires?.getTime() ?? Infinity) : Date.now() + maxAge * 1000;
      this.cookies = this.cookies.filter(it => it.origin !== origin || it.path !== path || it.name !== name);
      this.cookies.push({ origin, path, name, value, expires });
    }
  }

  /** The value of a request's "cookie" header; empty when no cookie applies. */
  headerFor(url: string): string {
    const { origin, pathname } = new URL(url);
    const isBelow = (path: string) => `${pathname}/`.startsWith(path.endsWith('/') ? path : `${path}/`);
    return this.cookies
      .filter(it => it.origin === origin && isBelow(it.path) && it.expires > Date.now())
      .map(({ name, value }) => `${name}=${value}`)
      .join('; ');
  }
}
