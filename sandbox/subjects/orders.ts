import type { World } from '../world';

interface Order {
  id: number;
  userId: number;
  isPaid: boolean;
}

export default function orders({ api, store }: World) {
  const all = store.open<Order[]>('orders', () => [{ id: 5001, userId: 1001, isPaid: false }]);

  api.get('order/queryToBePaidOrderNum', ({ user }) => {
    return all.filter(it => it.userId === user.id && !it.isPaid).length;
  });
}
