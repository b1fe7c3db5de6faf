/** Shown when the server refuses a request without giving a reason. */
export const NO_REASON = '服务器异常.请稍后重试.';
