import { notBuilt } from '@/vesk_base/router/not_built';

export interface MediaViewerPageArgs {
  startIndex: number;
  mediaList: object[];
}

declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    commonMediaListPage: { arg: MediaViewerPageArgs };
  }
}

export const viewersRoutes = [notBuilt('commonMediaListPage', '图片和视频')];
