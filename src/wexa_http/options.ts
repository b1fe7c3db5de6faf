import type { CancelToken } from './cancel_token';
import { maskSecrets } from './mask_secrets';

export type Params = Record<string, unknown>;

export enum HttpMethod {
  get = 'HttpMethod.get',
  post = 'HttpMethod.post',
  put = 'HttpMethod.put',
  delete = 'HttpMethod.delete',
  /** A POST whose parameters go as a form; files among them are `UploadFileInfo`. */
  upload = 'HttpMethod.upload',
}

const INDENT = `\n${' '.repeat(24)}`;

/** All that is needed to send a request. */
export class Options {
  constructor(
    readonly method: HttpMethod,
    readonly url: string,
    readonly headers: Record<string, string>,
    readonly params: Params,
    readonly cancelToken: CancelToken,
  ) {}

  toString() {
    const lines = [
      `request ${INDENT}${this.method}`,
      `url: ${this.url}`,
      `headers: ${JSON.stringify(this.headers)}`,
      `params: ${JSON.stringify(this.params)}`,
    ];
    return maskSecrets(lines.join(INDENT), { isRequest: true });
  }
}
