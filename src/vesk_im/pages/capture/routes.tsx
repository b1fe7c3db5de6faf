import { route } from '@/vesk_base/router/vesk_router';

import { CameraPage } from './camera/camera_page';
import { IOSFilePickerPage } from './file_picker/ios_file_picker_page';

/** Empty when the user has closed the camera. */
export interface CameraResult {
  KEY_PHOTO_PATH?: string;
  KEY_VIDEO_PATH?: string;
  /** Swapped, since camera sensors are in landscape: this is the picture's width, and `KEY_WIDTH` its height. */
  KEY_HEIGHT?: string;
  KEY_WIDTH?: string;
  /** Whole seconds. */
  KEY_DURATION?: string;
}

declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    '/im/chatIosFilePicker': { result: string[] };
    '/im/camera': { result: CameraResult };
  }
}

export const captureRoutes = [
  route('/im/chatIosFilePicker', () => <IOSFilePickerPage />),
  route('/im/camera', () => <CameraPage />),
];
