import { UploadLogApi } from '../api/app/common_api';
import { Global } from '../config/global';

interface Origin {
  code?: string | null;
  imId?: string | null;
  jId?: string | null;
}

/** Reports an error to the server that comes from outside the app's own code, such as from a vendor's SDK. */
export class UploadErrorLogUtil {
  static uploadLog(
    errorType: string,
    errorInfo: string,
    { code = null, imId = null, jId = null }: Origin = {},
  ) {
    const user = Global.getLocalUserAccount();
    const userId = user?.tid ?? null;
    const dumpLog = JSON.stringify({ errorType, errorInfo, code, userId, imId, jId });
    return new UploadLogApi().start({ braskId: user?.id?.toString() ?? null, dumpLog });
  }
}
