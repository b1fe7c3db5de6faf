import { CustomMessageNode } from '@/easy_im/entity/message_node';

import { GetHistoryMsgsApi } from '../../../api/chat_apis';
import { GetGroupMemberInfoApi } from '../../../api/group_member_apis';
import { imContext } from '../../../im_context';
import { serviceToMessage } from './stored_message';

const read = (row: object) =>
  serviceToMessage(new GetHistoryMsgsApi().onExtractResult([{ msgId: 'id', ...row }])[0]!);

test.each([
  [0, 'administrator', false],
  [7, 'brask_7', true],
  ['brask_8', 'brask_8', false],
  [null, null, false],
])(
  'a stored message whose sender has the id %s at the platform gets the sender %s (sent by the user: %s)',
  (identifier, sender, self) => {
    imContext.tid = 'brask_7';
    expect(read({ userInfo: { identifier } })).toMatchObject({ sender, self });
  },
);

test.each([
  [
    { messageNodeList: [{ messageNodeEnum: 'IMG', imgUrl: 'u', imgWidth: 3 }] },
    { type: 'img_message', fileUrl: 'u', width: 3 },
  ],
  [
    { messageNodeList: [{ messageNodeEnum: 'VIDEO', videoUrl: 'u', thumbUrl: 't' }] },
    { type: 'video_message', fileUrl: 'u', thumbnailUrl: 't' },
  ],
  [
    { messageNodeList: [{ messageNodeEnum: 'SOUND', soundSize: 9, soundSecond: 2 }] },
    { type: 'sound_message', fileSize: 9, soundSize: null, soundSceond: 2 },
  ],
  [
    { customMessage: { type: 'file_message', fileName: 'n', width: 3 } },
    { type: 'file_message', fileName: 'n', width: null },
  ],
  [
    { customMessage: { type: 'order', params: { id: 1 } } },
    { type: 'order', params: { id: 1 }, title: null },
  ],
])('the stored message %j becomes a custom message', (row, content) => {
  expect(JSON.parse((read(row).node as CustomMessageNode).data!)).toMatchObject(content);
});

test('a stored message with unreadable content stays in the page, without content', () => {
  expect(read({ seq: 4, customMessage: { type: 'img_message', width: 100.5 } })).toMatchObject({
    seq: 4,
    node: null,
  });
});

test.each([
  [null, 'brask_7', 'chatGroupMember/personal/brask_7/info'],
  ['../order', '@a#b', 'chatGroupMember/..%2Forder/%40a%23b/info'],
  ['..', '..', 'chatGroupMember///info'],
])('the ids %s and %s are escaped in the path of a request', (groupId, userId, path) => {
  expect(new GetGroupMemberInfoApi().apiMethod({ groupId, userId })).toBe(path);
});
