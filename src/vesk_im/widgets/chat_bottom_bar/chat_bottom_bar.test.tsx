import type { ReactElement } from 'react';
import { act, create, type ReactTestRenderer } from 'react-test-renderer';

import { Pager } from '@/vesk_base/widgets/pager/pager';

import { ChatMoreEntity } from '../../entity/chat/chat_more_entity';
import { ChatBottomBar } from './chat_bottom_bar';
import { ChatBottomBarUtil } from './chat_bottom_bar_util';
import { ChatMoreGrid } from './chat_more_grid';

jest.mock('react-native-safe-area-context', () => ({ useSafeAreaInsets: () => ({ bottom: 0 }) }));
jest.mock('@/vesk_base/widgets/pager/pager', () => ({ Pager: () => null }));
jest.mock('../special_text/special_text_field', () => ({ SpecialTextField: () => null }));

let screen: ReactTestRenderer;
const show = (view: ReactElement) => act(() => void (screen = create(view)));

beforeEach(() =>
  Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true, IS_REACT_NATIVE_TEST_ENVIRONMENT: true }),
);
afterEach(() => act(() => screen.unmount()));

test.each([true, false])(
  'the plus button opens the panel if the input is enabled; otherwise the bar says why it is disabled (enabled: %s)',
  isEnabled => {
    const util = new ChatBottomBarUtil({
      userId: 'ben',
      conversationID: 'c2c_ben',
      needSaveDraft: () => false,
      onSendText() {},
      onScrollBottom() {},
    });
    const changeMore = jest.spyOn(util.functionNotifier, 'changeMore').mockImplementation();
    show(
      <ChatBottomBar
        util={util}
        isCustomerConversation={false}
        keyboardEnabled={isEnabled}
        disabledText="已禁言"
        voiceButton={null}
        morePanel={null}
      />,
    );
    screen.root.findByProps({ accessibilityLabel: '更多' }).props.onTap();
    expect(changeMore).toHaveBeenCalledTimes(isEnabled ? 1 : 0);
    expect(JSON.stringify(screen.toJSON()).includes('已禁言')).toBe(!isEnabled);
  },
);

test('puts the ninth entry of the panel on a second page', () => {
  const entries = [...ChatMoreEntity.moreEntitys(true, true), ...ChatMoreEntity.moreEntitys(false, false)];
  show(<ChatMoreGrid entries={entries.slice(0, 9)} onMore={() => {}} />);
  const { count, renderPage, onPageChanged } = screen.root.findByType(Pager).props;
  expect(count).toBe(2);
  expect(renderPage(1).props.entries).toEqual([entries[8]]);
  act(() => onPageChanged(1));
  expect(JSON.stringify(screen.toJSON())).toContain('第2页，共2页');
});
