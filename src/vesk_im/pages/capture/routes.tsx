import { notBuilt } from '@/vesk_base/router/not_built';

declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    '/im/chatIosFilePicker': Plain;
    '/im/camera': Plain;
  }
}

export const captureRoutes = [notBuilt('/im/chatIosFilePicker', '选择文件'), notBuilt('/im/camera', '拍摄')];
