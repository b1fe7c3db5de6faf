import mime from 'mime/lite';
import { Platform } from 'react-native';

import { withTimeout } from '@/platform/with_timeout';

/** Milliseconds that a connection may take for the next bytes. */
const READ_TIMEOUT = 30_000;
const DEFAULT_AGE = 7 * 24 * 3600;

/** Types for which `mime/lite` knows no extension, or returns an unusual one. */
const EXTENSIONS: Record<string, string> = {
  'application/vnd.android.package-archive': 'apk',
  'audio/mpeg': 'mp3',
  'image/jpeg': 'jpg',
};

/** Fetches files as streams, so that no whole file is held in memory. */
export class VeskHttpFileService {
  static async get(url: string, headers: Record<string, string>): Promise<VeskHttpGetResponse> {
    const controller = new AbortController();
    const { signal } = controller;
    // No browser cache: the app stores the file itself, so it would be kept twice.
    const reply = fetch(url, { headers, signal, cache: 'no-store', credentials: 'omit' });
    try {
      return new VeskHttpGetResponse(await withTimeout(READ_TIMEOUT, reply), controller);
    } catch (error) {
      controller.abort();
      throw error;
    }
  }
}

export class VeskHttpGetResponse {
  /** The final URL after redirects. */
  readonly url: string;
  readonly statusCode: number;
  readonly eTag: string | null;
  /** Null when the server does not send it. */
  readonly contentLength: number | null;
  /** In milliseconds since the epoch. */
  readonly validTill: number;
  /** Derived from the content type, with its dot; empty without a content type. */
  readonly fileExtension: string;

  private readonly reader?: ReadableStreamDefaultReader<Uint8Array>;
  /**
   * Bytes still missing. Counted on Android only, where a connection lost before the first read looks like the file's
   * end (package `expo`, NativeResponse.kt). Elsewhere the content length may be that of the compressed reply.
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
    const { value = null } = await withTimeout(READ_TIMEOUT, this.reader.read());
    this.left -= value?.length ?? 0;
    if (!value && this.left > 0) throw new Error(`${this.left} bytes are missing`);
    return value;
  }

  /** Aborts the connection if the reply is not complete yet. */
  close() {
    this.controller.abort();
  }
}

/** The seconds that a file may be kept, by its `cache-control` header. Later parts override earlier ones. */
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
