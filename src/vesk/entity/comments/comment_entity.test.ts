/*
 * Builds comments from a number of visible replies and a number of unloaded ones, and checks which
 * button each starts with. It also covers the recipient's name, which gets a trailing space or
 * stays empty.
 */
import { CommentAndReplyExpandStatus, CommentEntity } from './comment_entity';

const { Expand, Close, Hide } = CommentAndReplyExpandStatus;

test.each([
  [null, 5, Hide],
  [1, 5, Hide],
  [2, 0, Hide],
  [2, 3, Expand],
  [3, 1, Close],
  [3, null, Hide],
])(
  'a comment with %p visible replies, and %p that are not loaded yet, has the button %s',
  (shown, secondCount, expected) => {
    // Null passes through unchanged, so the first row tests a comment that has no list of replies.
    const secondComments = shown && Array.from({ length: shown }, (_, id) => ({ id, toNickname: '安娜' }));
    const comment = CommentEntity.fromJson({ id: 1, secondComments, secondCount });
    expect(comment.expandStatus).toBe(expected);
    // Must follow the getter, which stores its result in the comment.
    expect(comment.toJson()).not.toHaveProperty('expandStatus');
    expect(comment.getToNickname()).toBe('');
    if (shown) expect(comment.secondComments![0]!.getToNickname()).toBe('安娜 ');
  },
);

test.each([null, ''])('a comment with the recipient %p is not shown as a reply', toNickname =>
  expect(CommentEntity.fromJson({ toNickname }).getToNickname()).toBe(''),
);
