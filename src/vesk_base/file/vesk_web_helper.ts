import { md5 } from 'js-md5';

import { retryInForeground } from '@/platform/app/retry_in_foreground';
import { whileAwake } from '@/platform/device/keep_awake';
import { Emitter } from '@/platform/emitter';
import { LogUtil } from '@/platform/log_util';
import { files } from '@/platform/storage/files';

import type { FileIndex, FileRecord } from './file_index';
import type { VeskFileSystem } from './vesk_file_system';
import { VeskHttpFileService, type VeskHttpGetResponse } from './vesk_http_file_service';

export interface CachedFile {
  path: string;
  /** In milliseconds since the epoch. */
  validTill: number;
}

/** The progress of a download from 0 to 1, or a file that is ready to use. */
export type FileEvent = { progress: number } | { file: CachedFile };

type Headers = Record<string, string>;

interface Download {
  events: Emitter<FileEvent>;
  latest?: FileEvent;
  end: Promise<void>;
}

const CONCURRENT_FETCHES = 10;

/** Downloads into the folder of a file cache, ten files at a time. */
export class VeskWebHelper {
  private readonly inFlight = new Map<string, Download>();
  private readonly waiting: (() => void)[] = [];
  private running = 0;
  /** The paths that running downloads write to, by key, so that two of them don't choose the same one. */
  private readonly targets = new Map<string, string>();

  constructor(
    private readonly index: FileIndex,
    private readonly fileSystem: VeskFileSystem,
  ) {}

  /** Resolves at the end of the download. Calls for a key that is being downloaded share that download. */
  downloadFile(
    url: string,
    onEvent: (event: FileEvent) => void,
    { key = url, headers = {} }: { key?: string; headers?: Headers } = {},
  ): Promise<void> {
    let download = this.inFlight.get(key);
    if (!download) {
      download = { events: new Emitter(), end: Promise.resolve() };
      this.inFlight.set(key, download);
      download.end = this.run(url, key, headers, download);
    }
    if (download.latest) onEvent(download.latest);
    download.events.listen(onEvent);
    return download.end;
  }

  private async run(url: string, key: string, headers: Headers, download: Download) {
    if (this.running < CONCURRENT_FETCHES) this.running++;
    else await new Promise<void>(start => this.waiting.push(start));
    try {
      const report = (event: FileEvent) => {
        download.latest = event;
        download.events.emit(event);
      };
      await retryInForeground(() => whileAwake(() => this.updateFile(url, key, headers, report)));
    } finally {
      this.inFlight.delete(key);
      this.targets.delete(key);
      // Passes the slot to the next waiting download without freeing it. Otherwise a new call could take it first.
      const next = this.waiting.shift();
      if (next) next();
      else this.running--;
    }
  }

  private async updateFile(url: string, key: string, headers: Headers, report: (event: FileEvent) => void) {
    const old = this.index.get(key);
    // Send no ETag for a deleted file: "304 Not Modified" would bring no content.
    const kept =
      old && (await files.size(this.fileSystem.createFile(old.relativePath))) !== null ? old : null;
    const reply = await VeskHttpFileService.get(url, {
      ...headers,
      ...(kept?.eTag && { 'if-none-match': kept.eTag }),
    });
    try {
      const record = kept && reply.statusCode === 304 ? kept : await this.save(key, headers, reply, report);
      const { validTill, eTag } = reply;
      this.index.put({ ...record, validTill, eTag: eTag ?? record.eTag });
      if (old && old.relativePath !== record.relativePath) await this.remove(old);
      for (const it of this.index.removeOld()) await this.remove(it);
      report({ file: { path: this.fileSystem.createFile(record.relativePath), validTill } });
    } finally {
      reply.close();
    }
  }

  private async save(
    key: string,
    headers: Headers,
    reply: VeskHttpGetResponse,
    report: (event: FileEvent) => void,
  ): Promise<FileRecord> {
    const { statusCode, contentLength, validTill } = reply;
    if (statusCode !== 200) throw new Error(`Invalid statusCode: ${statusCode}`);
    // A captive portal (the login page of a public Wi-Fi) answers every URL with its own web page.
    if (reply.fileExtension === '.html' && !/^(html?)?$/i.test(headers['file-type'] ?? ''))
      throw new Error('The server has sent a web page instead of the file');
    const relativePath = this.nameFor(key, headers, reply);
    this.targets.set(key, relativePath);

    let received = 0;
    let percent = 0;
    await files.write(this.fileSystem.createFile(relativePath), async () => {
      const chunk = await reply.read();
      received += chunk?.length ?? 0;
      // A compressed reply has more bytes than its content length says.
      const progress = contentLength && received <= contentLength ? received / contentLength : 0;
      // Large files come in thousands of chunks: report whole percents only.
      if (Math.floor(progress * 100) > percent) {
        percent = Math.floor(progress * 100);
        report({ progress });
      }
      return chunk;
    });
    return { key, relativePath, validTill, eTag: null };
  }

  /**
   * The path for a file that is named by `headers`. If another file already has this name, the new one gets a suffix.
   */
  private nameFor(key: string, headers: Headers, { fileExtension }: VeskHttpGetResponse): string {
    const name = decodeURIComponent(headers['file-name'] ?? md5(key));
    const type = headers['file-type'];
    const extension = type ? `.${decodeURIComponent(type)}` : fileExtension;
    const taken = new Map([
      ...this.index.all().map(it => [it.relativePath, it.key] as const),
      ...[...this.targets].map(([owner, path]) => [path, owner] as const),
    ]);
    const path = name + extension;
    return (taken.get(path) ?? key) === key ? path : `${name}_${md5(key).slice(0, 8)}${extension}`;
  }

  /** Only logs errors: an old file that cannot be deleted must not fail the new download. */
  private async remove({ relativePath }: FileRecord) {
    const path = this.fileSystem.createFile(relativePath);
    if ((await files.size(path)) !== null) await files.delete(path).catch(LogUtil.e);
  }
}
