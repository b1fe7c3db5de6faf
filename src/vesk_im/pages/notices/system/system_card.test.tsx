import { fireEvent, render, screen } from '@testing-library/react';

import { CusMsgTemplateSystemCardEntity } from '../../../entity/chat/template_card_entities';
import { imContext, Role } from '../../../im_context';
import { SystemCard } from './system_card';

function show(body: object) {
  const onClick = jest.fn();
  const card = CusMsgTemplateSystemCardEntity.fromJson(body);
  return { onClick, card, ...render(<SystemCard card={card} onClick={onClick} />) };
}

test.each([
  ['a customer no button that is for the staff', Role.customer, [2, null], []],
  ['the staff the buttons that are for the staff', Role.staff, [2], ['0']],
  ['the staff no button that is for customers', Role.staff, [1], []],
  ['all buttons if one of them is for both customers and staff', Role.customer, [0, 2], ['0', '1']],
])('shows %s', (_, role, userTypes, titles) => {
  imContext.role = role;
  show({ actions: userTypes.map((userType, index) => ({ userType, title: String(index) })) });
  expect(screen.queryAllByRole('button').map(it => it.textContent)).toEqual(titles);
});

test('leaves out labels without a value and buttons without a title', () => {
  const { container, card, onClick } = show({
    labels: [{ label: '空', value: '' }, { value: '无名' }],
    actions: [{ userType: 0 }, { userType: 0, title: '查看' }],
  });
  expect(container.textContent).toBe('无名查看');
  fireEvent.click(screen.getByRole('button'));
  expect(onClick).toHaveBeenCalledWith(card.actions![1]);
});
