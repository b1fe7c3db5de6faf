/** For a refusal for which the server gives no reason. */
export const NO_REASON = '服务器异常.请稍后重试.';
