import { render } from '@testing-library/react';

import { CommentEntity } from '../../entity/comments/comment_entity';
import { CommentItemWidget } from './comment_item_widget';

test.each([
  ['安娜', '回复 安娜 好看'],
  ['', '好看'],
  [null, '好看'],
])('a reply to the nickname %j is shown as "%s"', (toNickname, shown) => {
  const entity = CommentEntity.fromJson({
    id: 1,
    nickname: '林屿',
    time: '昨天',
    content: '好看',
    toNickname,
  });
  const nothing = () => {};
  const { container } = render(
    <CommentItemWidget
      entity={entity}
      avatarOnTap={nothing}
      replyOnTap={nothing}
      deleteOnLongPress={nothing}
      expandOnTap={nothing}
      closeOnTap={nothing}
    />,
  );
  expect(container.textContent).toBe(`林屿昨天${shown}`);
});
