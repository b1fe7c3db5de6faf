import { md5 } from 'js-md5';

import { againInFront } from '@/platform/app/again_in_front';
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

/** How far a download has come, from 0 to 1, or the file that it has brought. */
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
  /** The paths that running downloads are going to write to, by key. */
  private readonly targets = new Map<string, string>();

  constructor(
    private readonly index: FileIndex,
    private readonly fileSystem: VeskFileSystem,
  ) {}

  /** Ends with the download; who asks for a key on its way joins in. */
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
      await againInFront(() => whileAwake(() => this.updateFile(url, key, headers, report)));
    } finally {
      this.inFlight.delete(key);
      this.targets.delete(key);
      // The next one takes over the place; nobody else can slip in between.
      const next = this.waiting.shift();
      if (next) next();
      else this.running--;
    }
  }

  private async updateFile(url: string, key: string, headers: Headers, report: (event: FileEvent) => void) {
    const old = this.index.get(key);
    // Without the file it is no use to hear that it has not changed.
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
    // A Wi-Fi that wants its guests to sign in first answers every address with a page of its own.
    if (reply.fileExtension === '.html' && !/^(html?)?$/i.test(headers['file-type'] ?? ''))
      throw new Error('A web page has come in the place of the file');
    const relativePath = this.nameFor(key, headers, reply);
    this.targets.set(key, relativePath);

    let received = 0;
    let percent = 0;
    await files.write(this.fileSystem.createFile(relativePath), async () => {
      const chunk = await reply.read();
      received += chunk?.length ?? 0;
      // A reply that was packed for the way is longer than its length says.
      const progress = contentLength && received <= contentLength ? received / contentLength : 0;
      // Large files come in thousands of pieces; nobody sees less than a hundredth.
      if (Math.floor(progress * 100) > percent) {
        percent = Math.floor(progress * 100);
        report({ progress });
      }
      return chunk;
    });
    return { key, relativePath, validTill, eTag: null };
  }

  /** The caller names the file in its headers. Files of the same name stand side by side. */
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

  /** An old file that cannot be removed must not spoil the new one. */
  private async remove({ relativePath }: FileRecord) {
    const path = this.fileSystem.createFile(relativePath);
    if ((await files.size(path)) !== null) await files.delete(path).catch(LogUtil.e);
  }
}
