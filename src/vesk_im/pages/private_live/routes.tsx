import { notBuilt } from '@/vesk_base/router/not_built';

export interface PrivateLiveArg {
  groupId: string | null;
  userId: string | null;
  hostTencentId: string | null;
  hostName: string | null;
  hostJobName: string | null;
  roomId: number;
  fromDialog: string;
  goBackPath: string;
}

declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    '/live/livePrivate': { arg: PrivateLiveArg };
  }
}

export const privateLiveRoutes = [notBuilt('/live/livePrivate', '视频咨询')];
