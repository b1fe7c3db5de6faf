/*
 * Feeds server replies into `HomeAllTipsInfo` and checks which invitation comes out, identified by
 * its room. Rooms of hosts take precedence over rooms from chats.
 */
import { HomeAllTipsInfo } from './home_tips_entities';

const live = { liveId: 1, roomId: 10, hostId: 'host', hostName: '林屿', groupId: 'group' };
const chat = { liveId: 2, roomId: 20, tid: 'brask_2', userName: '本杰明' };

// Only the first entry of each list counts: with 1 refused, the host's second room, with `liveId`
// 3, is not offered. An entry without a `liveId` is passed over, so the fourth row falls through
// to chat room 20.
test.each([
  { tips: { lives: [live], chatSingles: [chat] }, refused: [], roomId: 10 },
  { tips: { lives: [live], chatSingles: [chat] }, refused: [1], roomId: 20 },
  { tips: { lives: [live, { ...live, liveId: 3 }] }, refused: [1], roomId: undefined },
  { tips: { lives: [{ roomId: 10 }], chatSingles: [chat] }, refused: [], roomId: 20 },
  { tips: { chatSingles: [chat] }, refused: [2], roomId: undefined },
  { tips: { debts: [{ id: 1, debtAmount: 0.5 }], lives: [] }, refused: [], roomId: undefined },
])(
  'when the server sends $tips and the user has refused the invitations $refused, the app offers room $roomId',
  ({ tips, refused, roomId }) => {
    // `refused` holds values of `liveId`, not of `roomId`. The optional chaining turns a null
    // invitation into the undefined that the rows expect.
    expect(HomeAllTipsInfo.fromJson(tips).invitation(new Set(refused))?.roomId).toBe(roomId);
  },
);

test('for an invitation from a chat, the caller is both host and user', () => {
  const { invitation } = {
    invitation: HomeAllTipsInfo.fromJson({ chatSingles: [chat] }).invitation(new Set()),
  };
  expect(invitation).toMatchObject({ hostId: 'brask_2', userId: 'brask_2', hostName: '本杰明', jobName: '' });
});
