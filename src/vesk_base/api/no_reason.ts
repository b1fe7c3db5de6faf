/** Shown when the server refuses a request without giving a reason. */
export const NO_REASON = '服务器异常.请稍后重试.';
/** Shown when the user has waited too long for a request. */
export const TIMED_OUT = '连接超时.请稍后重试.';
