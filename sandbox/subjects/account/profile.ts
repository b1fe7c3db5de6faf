import type { Account } from '../../accounts';
import { fail } from '../../call';
import type { World } from '../../world';

/** The roles of workers and foremen. They cannot change their name, avatar and sex, which the platform certifies. */
const WORKER_ROLES = [14, 17];

const isWorker = ({ roleVOList }: Account) => !!roleVOList?.some(it => WORKER_ROLES.includes(it.type ?? 0));

/** Lets users edit their profile. It is stored in the account, which all other subjects read. */
export default function profile({ api, accounts, im }: World) {
  api.get('employeeInfo/canUpdate', call => {
    const person = accounts.all.find(it => it.id === call.int('braskId')) ?? fail(404, '用户不存在');
    return { canUpdate: !isWorker(person), occaecatd: 0 };
  });

  api.put('mycenter/person', call => {
    const { user } = call;
    const [key, ...others] = Object.keys(call.body);
    if (others.length) fail(400, '每次只能修改一项');
    if (key !== 'backgroundImg' && isWorker(user)) fail(403, '工人身份暂不支持修改');
    const picture = (name: string) =>
      call.text(name).startsWith('{storage}') ? call.text(name) : fail(400, '图片地址不正确');

    if (key === 'avatar') user.avatar = picture(key);
    else if (key === 'backgroundImg') user.bgImage = picture(key);
    else if (key === 'gender') user.sex = [1, 2].find(it => it === call.int(key)) ?? fail(400, '性别不正确');
    else user.name = call.text('name') || fail(400, '昵称不能为空');

    if (key === 'avatar' || key === 'name')
      im.mailboxes.tell(user.tid, 'onSelfInfoUpdated', im.book.person(user.tid));
  });
}
