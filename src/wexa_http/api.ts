import { CancelToken } from './cancel_token';
import { HttpData } from './http_data';
import { httpLog } from './http_log';
import { HttpMethod, Options, type Params } from './options';
import { HttpErrorType, Response } from './response';
import { WexaHttpUtils } from './wexa_http_utils';

let objects = 0;

/** For endpoints without parameters. */
export type NoParams = { [name in string]?: never };

/** The arguments of `start`: `params` may be omitted if all parameters are optional. */
export type StartWith<P> = object extends P ? [params?: P] : [params: P];

/**
 * The base of all endpoints. The calls of one object run one after another. Errors are reported in the `HttpData`,
 * never thrown.
 */
export abstract class Api<D, P extends object = NoParams> {
  readonly httpMethod: HttpMethod = HttpMethod.post;
  /** Parameters that `onUrl` puts into the path. They are not sent in the query or the body. */
  readonly pathOnly: readonly string[] = [];
  readonly tag = `${this.constructor.name}@${(++objects).toString(16)}`;

  private cancelled = false;
  private readonly cancelToken = new CancelToken();
  /** How many calls run or wait. */
  private calls = 0;
  private lastCall: Promise<unknown> | null = null;

  abstract onUrl(params: Params): string;
  abstract onResponseCode(body: unknown): unknown;
  abstract onResponseResult(body: unknown): boolean;
  abstract onResponseSuccess(body: unknown): D | null | Promise<D | null>;

  onHeaders(_params: Params): Record<string, string> {
    return {};
  }

  onRequestSuccessMessage(_body: unknown): string {
    return '';
  }

  /** The message for the user when the server refuses the request. */
  onRequestFailedMessage(_body: unknown): string {
    return '';
  }

  /** The message for the user when the server answers with an HTTP error. */
  onNetworkRequestFailed(_data: HttpData<D>): string {
    return '';
  }

  /** The message for the user when no server answers. */
  onNetworkError(_data: HttpData<D>): string {
    return '';
  }

  /** Called after each call that was not cancelled. */
  onFinish(_data: HttpData<D>) {}

  start(...[params]: StartWith<P>): Promise<HttpData<D>> {
    const number = ++this.calls;
    this.log(`No.${number} api 开始`);
    if (number === 1) this.cancelled = false;
    const call = this.run(number, this.lastCall, new HttpData<D>({ ...params }));
    this.lastCall = call;
    return call;
  }

  /** Cancels the running call and those queued behind it. */
  cancel() {
    this.log('取消本次api调用');
    if (this.cancelled) return this.log('此api调用已取消');
    if (this.calls === 0) return this.log('此api未开始调用');
    this.cancelled = true;
    this.cancelToken.cancel();
  }

  private async run(number: number, predecessor: Promise<unknown> | null, data: HttpData<D>) {
    await predecessor;
    // An exception in an endpoint's own code must not block the queue.
    if (!this.cancelled) await this.ask(data).catch(error => this.log('api调用失败了', error));
    if (this.cancelled) this.log('api取消调用');
    else this.finish(data);
    this.log(`No.${number} 结束`);
    data.cancel = this.cancelled;
    if (--this.calls === 0) this.lastCall = null;
    return data;
  }

  private async ask(data: HttpData<D>) {
    try {
      this.log('构建请求选项参数');
      const { params } = data;
      data.options = new Options(
        this.httpMethod,
        this.onUrl(params),
        this.onHeaders(params),
        this.sentOf(params),
        this.cancelToken,
      );
      data.response = await WexaHttpUtils.request(this.tag, data.options);
    } catch (error) {
      this.log('http 其他错误', error);
      data.response = new Response({ errorType: HttpErrorType.other, clientError: error });
    }
    if (!this.cancelled) await this.evaluate(data, data.response);
  }

  private sentOf(params: Params): Params {
    return Object.fromEntries(Object.entries(params).filter(([name]) => !this.pathOnly.includes(name)));
  }

  private async evaluate(data: HttpData<D>, response: Response) {
    this.log('开始解析服务器返回数据');
    data.httpCode = response.statusCode;
    if (response.success) {
      if (await this.parse(data, response)) {
        this.log('api接口调用完成，进入回调...');
        this.log(data.success ? '接口调用正常' : '接口调用异常');
      } else {
        this.log('数据解析失败');
        data.success = false;
        response.errorType = HttpErrorType.parse;
        data.message = '数据解析失败';
      }
    } else if (response.errorType === HttpErrorType.response) {
      this.log('网络请求失败');
      data.message = this.onNetworkRequestFailed(data);
    } else {
      this.log('网络连接失败');
      data.message = this.onNetworkError(data);
    }
  }

  /** False if the reply cannot be parsed. */
  private async parse(data: HttpData<D>, response: Response): Promise<boolean> {
    const { body } = response;
    this.log('解析进行中...');
    if (body === null) {
      this.log('校验返回实体异常');
      return false;
    }
    try {
      data.statusCode = this.onResponseCode(body);
      data.success = this.onResponseResult(body);
      this.log(`分析接口请求结果： ${data.success ? '成功' : '失败'}`);
      if (data.success) {
        this.log('服务器返回成功，进入成功数据解析...');
        data.result = await this.onResponseSuccess(body);
        data.message = this.onRequestSuccessMessage(body);
      } else {
        this.log('服务器返回失败，进入失败数据解析');
        data.message = this.onRequestFailedMessage(body);
        response.errorType = HttpErrorType.task;
      }
      this.log('服务器返回的信息:', data.message);
      return true;
    } catch (error) {
      this.log('解析异常：', error);
      this.log('错误堆栈：', (error as Error).stack);
      return false;
    } finally {
      this.log('解析结束');
    }
  }

  private finish(data: HttpData<D>) {
    this.log('api调用结束');
    this.log(data.success ? 'api调用成功了' : 'api调用失败了');
    this.log('api完成调用');
    try {
      this.onFinish(data);
    } catch (error) {
      this.log('api完成调用失败', error);
    }
  }

  private log(message: string, extra?: unknown) {
    httpLog(this.tag, message, extra);
  }
}
