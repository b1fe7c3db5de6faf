import type { ChannelHandler } from '@/platform/native/channel';
import { secureStore } from '@/platform/storage/secure_store';
import { overlay } from '@/platform/view/overlay_host';

import { askServer } from './ask_server';
import { SignInView } from './zt_login_view';

const KEPT_LOGIN = 'zt_login';

/** The signed-in user, as sent by the SDK's server. */
export interface ZtLoginInfo {
  SCN: string;
  loginName: string;
  nikeName: string;
  profileID: string;
}

/** Fake of the sign-in SDK: a small sign-in view, and a session that survives restarts. */
export function ztLogin(server: string): ChannelHandler {
  const ask = askServer(server);
  const readKept = async (): Promise<ZtLoginInfo | null> =>
    JSON.parse((await secureStore.read(KEPT_LOGIN)) || 'null');
  const keep = (info: ZtLoginInfo | null) => secureStore.write(KEPT_LOGIN, JSON.stringify(info));

  const methods: Record<string, () => Promise<unknown>> = {
    initEnviriment: async () => null,

    async autoLogin() {
      const kept = await readKept();
      // Rejects while the server is unreachable: false would log the user out.
      return !!kept && (await ask<{ valid: boolean }>('check', { SCN: kept.SCN })).valid;
    },

    async login() {
      const info = await new Promise<ZtLoginInfo | null>(resolve => {
        const finish = (result: ZtLoginInfo | null) => {
          remove();
          resolve(result);
        };
        const remove = overlay.insert(() => <SignInView ask={ask} onDone={finish} />, {
          onBack: () => finish(null),
        });
      });
      if (info) await keep(info);
      return info !== null;
    },

    async getLoginInfo() {
      const kept = await readKept();
      return kept && { isLogined: true, ...kept };
    },

    async logOut() {
      await keep(null);
      return true;
    },
  };

  return { invoke: method => methods[method]!() };
}
