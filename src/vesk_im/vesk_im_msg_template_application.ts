import { md5 } from 'js-md5';

import { LogUtil } from '@/platform/log_util';
import { files } from '@/platform/storage/files';
import { withTimeout } from '@/platform/with_timeout';
import { SpUtil } from '@/vesk_base/utils/sp_util';

import { imContext } from './im_context';
import { FileManagerUtil } from './utils/files/file_manager_util';

/** The templates by message type, plus the key `version` with the version of the file. */
type TemplateMap = Record<string, unknown>;

const DIGEST = 'key_cur_msg_template_md5';
const DOWNLOAD_TIMEOUT = 30_000;

const log = (text: string) => LogUtil.v(text, { tag: 'VeskIMMsgTemplateApplication' });
const versionOf = (map: TemplateMap) => Number(map.version ?? 0);

/**
 * The templates for messages that only contain a type and values. They are packaged with the app, and the server can
 * offer a newer file.
 */
export class VeskIMMsgTemplateApplication {
  static readonly instance = new VeskIMMsgTemplateApplication();

  /** Null until the packaged file has been read. */
  msgTypeTemplateMap: TemplateMap | null = null;
  /** Resolves when the file that an earlier run of the app has downloaded is in use. */
  private loading: Promise<unknown> = Promise.resolve();

  get msgTemplateName() {
    return imContext.isUserApp ? 'user_message_template.json' : 'staff_message_template.json';
  }

  async msgTemplatePath() {
    return `${await FileManagerUtil.getMsgTemplateDirPath()}/${this.msgTemplateName}`;
  }

  templateOf(type: string): object | null {
    const map = this.msgTypeTemplateMap;
    const template = map && Object.hasOwn(map, type) ? map[type] : null;
    return typeof template === 'object' ? template : null;
  }

  async initMsgTemplate(): Promise<boolean> {
    log('开始配置消息模板');
    this.msgTypeTemplateMap = readPackaged(imContext.isUserApp);
    log('配置本地消息模板完成');
    this.loading = this.configDownloadMsgTemplate();
    return true;
  }

  /** Downloads the templates if the server has a newer version. Returns false if that fails. */
  async checkTemplateVersion(remoteVersion: number, url: string, digest: string): Promise<boolean> {
    log('检测远程消息模板');
    if (!this.msgTypeTemplateMap) return false;
    // An earlier run of the app may have downloaded the requested version already: wait until that file is in use.
    await this.loading;
    // A file that was downloaded before and has another digest is now invalid.
    await SpUtil.putString(DIGEST, digest);
    log('配置消息模板md5值');
    const version = versionOf(this.msgTypeTemplateMap);
    log(`获取当前消息模板版本：${version}`);
    if (remoteVersion <= version) return true;
    log('远程消息模板有更新，获取中...');
    try {
      let bytes: Uint8Array | null = await withTimeout(DOWNLOAD_TIMEOUT, download(url));
      log('获取远程消息模板成功');
      const path = await this.msgTemplatePath();
      log('远程消息模板写入本地');
      await files.write(path, async () => {
        const next = bytes;
        bytes = null;
        return next;
      });
    } catch (error) {
      log(String(error));
      return false;
    }
    return this.configDownloadMsgTemplate();
  }

  private async configDownloadMsgTemplate(): Promise<boolean> {
    const map = await this.getDownloadMsgTemplate().catch(error => log(String(error)));
    if (!map) return false;
    this.msgTypeTemplateMap = map;
    log('配置消息模板为远程消息模板');
    return true;
  }

  /** The downloaded templates. Null if the file is damaged or not newer than the current templates. */
  private async getDownloadMsgTemplate(): Promise<TemplateMap | null> {
    log('获取远程消息模板本地路径');
    const path = await this.msgTemplatePath();
    if (!(await files.size(path))) return null;
    log('校验远程消息模板信息');
    const bytes = await files.read(path);
    const [wanted, found] = [SpUtil.getString(DIGEST), md5.base64(bytes)];
    log(`保存模板的md5值：${wanted}`);
    log(`远程模板的md5值: ${found}`);
    if (wanted !== found) {
      log('远程消息模板md5值对比不正确');
      return null;
    }
    const map = JSON.parse(new TextDecoder().decode(bytes)) as TemplateMap;
    const isNewer = versionOf(map) > versionOf(this.msgTypeTemplateMap ?? {});
    log(isNewer ? '远程消息模板为最新消息模板' : '远程消息模板不是最新版本');
    return isNewer ? map : null;
  }
}

const readPackaged = (isUserApp: boolean): TemplateMap =>
  isUserApp
    ? require('./assets/data/user_message_template.json')
    : require('./assets/data/staff_message_template.json');

/** Downloads without cookies: the URL may lead to a foreign host, which must not get the user's session. */
async function download(url: string) {
  const reply = await fetch(url, { credentials: 'omit' });
  if (!reply.ok) throw new Error(`${url}: ${reply.status}`);
  return new Uint8Array(await reply.arrayBuffer());
}
