import mime from 'mime/lite';
import { Platform } from 'react-native';

import { within } from '@/platform/within';

/** How long a connection may stay silent. */
const PATIENCE = 30_000;
const DEFAULT_AGE = 7 * 24 * 3600;

/** Where the usual extension is not the first one of the type, or the type is rare. */
const EXTENSIONS: Record<string, string> = {
  'application/vnd.android.package-archive': 'apk',
  'audio/mpeg': 'mp3',
  'image/jpeg': 'jpg',
};

/** Fetches files; the bytes come as they arrive, not when the file is whole. */
export class VeskHttpFileService {
  static async get(url: string, headers: Record<string, string>): Promise<VeskHttpGetResponse> {
    const controller = new AbortController();
    const { signal } = controller;
    // What the browser would keep of it would be a second copy.
    const reply = fetch(url, { headers, signal, cache: 'no-store', credentials: 'omit' });
    try {
      return new VeskHttpGetResponse(await within(PATIENCE, reply), controller);
    } catch (error) {
      controller.abort();
      throw error;
    }
  }
}

export class VeskHttpGetResponse {
  /** Where the redirects have led. */
  readonly url: string;
  readonly statusCode: number;
  readonly eTag: string | null;
  /** Null when the server does not say it. */
  readonly contentLength: number | null;
  /** In milliseconds since the epoch. */
  readonly validTill: number;
  /** What the content type says, with its point; empty without a type. */
  readonly fileExtension: string;

  private readonly reader?: ReadableStreamDefaultReader<Uint8Array>;
  /**
   * Bytes that are still to come. To Android a reply that breaks off before its first byte has been read is whole (Expo's
   * NativeResponse.kt). Others tell the length that it had on its way, where it may have been packed.
   */
  private left: number;

  constructor(
    { url, status, headers, body }: Pick<Response, 'url' | 'status' | 'headers' | 'body'>,
    private readonly controller: AbortController,
  ) {
    this.url = url;
    this.statusCode = status;
    this.eTag = headers.get('etag');
    this.contentLength = Number(headers.get('content-length')) || null;
    this.validTill = Date.now() + maxAge(headers.get('cache-control') ?? '') * 1000;
    this.fileExtension = extensionOf(headers.get('content-type') ?? '');
    this.reader = body?.getReader();
    this.left = Platform.OS === 'android' ? (this.contentLength ?? 0) : 0;
  }

  /** The next bytes; null at the end. */
  async read(): Promise<Uint8Array | null> {
    if (!this.reader) return null;
    const { value = null } = await within(PATIENCE, this.reader.read());
    this.left -= value?.length ?? 0;
    if (!value && this.left > 0) throw new Error(`${this.left} bytes are missing`);
    return value;
  }

  /** Ends the connection, whatever is still to come. */
  close() {
    this.controller.abort();
  }
}

/** In seconds; later parts of the header override earlier ones. */
function maxAge(cacheControl: string): number {
  return cacheControl.split(',').reduce((age, part) => {
    const [name, value] = part.trim().toLowerCase().split('=');
    if (name === 'no-cache') return 0;
    return name === 'max-age' && Number(value) > 0 ? Number(value) : age;
  }, DEFAULT_AGE);
}

function extensionOf(contentType: string): string {
  const type = contentType.split(';')[0]!.trim().toLowerCase();
  return type && `.${EXTENSIONS[type] ?? mime.getExtension(type) ?? type.split('/')[1]}`;
}
