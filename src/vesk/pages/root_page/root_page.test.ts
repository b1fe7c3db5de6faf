import { mediaTools } from '@/platform/media/media_tools';
import { registerChannelHandler } from '@/platform/native/channel';
import { files } from '@/platform/storage/files';
import type { CustomMessageFileEntity } from '@/vesk_base/entity/custom_message_file_entity';
import { VeskUploaderUtil } from '@/vesk_base/file/vesk_uploader_util';
import { SpUtil } from '@/vesk_base/utils/sp_util';
import { MessageSendingStatusEntity as Picked } from '@/vesk_im/entity/chat/message_sending_status_entity';
import { imContext, Role } from '@/vesk_im/im_context';
import { SendChatViewModel } from '@/vesk_im/pages/chat/model/send_chat_view_model';
import { SelectFilesUtil } from '@/vesk_im/utils/files/select_files_util';
import { IMRtcManager } from '@/vesk_im/utils/rtc/im_rtc_manager';
import { VeskIM } from '@/vesk_im/vesk_im';

import { UserViewModel } from '../../view_model/user_view_model';
import { RootPage } from './root_page';

const settle = () => new Promise(resolve => setTimeout(resolve));
const compressed = { path: '/small.mp4', width: 4, height: 3, fileSize: 9, duration: 90_000 };

test('leaving the app with "back" keeps the chats online during a call and while a video is compressed and sent', async () => {
  const sendMessage = jest.fn(() => 'id');
  const logout = jest.fn();
  const sdk: Record<string, () => unknown> = { sendMessage, logout };
  registerChannelHandler('easy_im', { invoke: method => sdk[method]?.() ?? null });
  await SpUtil.getInstance();
  Object.assign(imContext, { role: Role.customer, tid: 'brask_1001', isInit: true });
  UserViewModel.instance.chats = {
    isOnline: async () => true,
    resume: async () => {},
    end: () => VeskIM.instance.logoutIM(),
  };
  jest.spyOn(files, 'size').mockResolvedValue(20_971_521);
  jest
    .spyOn(VeskUploaderUtil, 'uploadFiles')
    .mockResolvedValue([{ fileUrl: 'https://s/1', fileName: '1' } as CustomMessageFileEntity]);
  jest.spyOn(SelectFilesUtil, 'camera').mockResolvedValue(Picked.video({ filePath: '/a.mp4' }));
  let finish = () => {};
  jest
    .spyOn(mediaTools, 'compressVideo')
    .mockReturnValue(new Promise(resolve => (finish = () => resolve(compressed))));

  const chat = new SendChatViewModel({ userID: 'brask_1002', hasConversation: true });
  await chat.sendImOfCamera();
  chat.dispose();
  const leave = () => RootPage.prototype.onExitApp();
  await leave();
  finish();
  await settle();
  expect([sendMessage.mock.calls.length, logout.mock.calls.length]).toEqual([1, 0]);

  const isCalling = jest.spyOn(IMRtcManager.instance, 'isCalling', 'get').mockReturnValue(true);
  await leave();
  expect(logout).not.toHaveBeenCalled();
  isCalling.mockReturnValue(false);
  await leave();
  expect(logout).toHaveBeenCalledTimes(1);
});
