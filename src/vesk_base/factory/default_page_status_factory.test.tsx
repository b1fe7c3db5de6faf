import { act, fireEvent, render, screen } from '@testing-library/react';
import { Text } from 'react-native';

import { NetworkReturnedEvent } from '../event/network_returned_event';
import { ToastUtil } from '../utils/toast_util';
import { VeskApplication } from '../vesk_application';
import { ViewStateModel } from '../view_model/view_state_model';
import { ProviderWidget } from '../widgets/provider_widget';
import { DefaultPageStatusFactory } from './default_page_status_factory';

class Model extends ViewStateModel {}

let model: Model;
let onRetry: jest.Mock;
let toast: jest.SpyInstance;

beforeEach(() => {
  model = new Model();
  onRetry = jest.fn();
  toast = jest.spyOn(ToastUtil, 'showNegativeToast').mockImplementation();
});
afterEach(() => jest.restoreAllMocks());

const afterToast = () => new Promise(resolve => setTimeout(resolve, 250));

const show = () =>
  render(
    <ProviderWidget
      model={model}
      pageStatusFactory={new DefaultPageStatusFactory({ onRetry })}
      builder={() => <Text>content</Text>}
    />,
  );

test.each<[string, () => void, string, { retry: boolean; toasts: number }]>([
  ['empty', () => model.setEmpty(), '您还没有任何数据~', { retry: false, toasts: 0 }],
  ['failed', () => model.setError(''), '页面出走了~', { retry: true, toasts: 0 }],
  ['offline', () => model.setNoNet(), '网络开小差了，请稍后再试！', { retry: true, toasts: 1 }],
])(
  'a view model that is %s shows its status view instead of the content',
  async (_, change, text, { retry, toasts }) => {
    show();
    change();
    await screen.findByText(text);
    expect(screen.queryByText('content')).toBeNull();
    expect(screen.queryAllByRole('button')).toHaveLength(retry ? 1 : 0);
    await afterToast();
    expect(toast).toHaveBeenCalledTimes(toasts);
  },
);

test('reloads a failed or offline page when the network returns, but not an empty one', async () => {
  const goOnline = () => act(async () => VeskApplication.eventBus.fire(new NetworkReturnedEvent()));
  show();
  for (const change of [() => model.setEmpty(), () => model.setError(''), () => model.setNoNet()]) {
    act(change);
    await goOnline();
  }
  expect(onRetry).toHaveBeenCalledTimes(2);
  act(() => model.setIdle());
  await goOnline();
  expect(onRetry).toHaveBeenCalledTimes(2);
});

test('the retry button reacts at most once a second', async () => {
  const now = jest.spyOn(Date, 'now');
  show();
  model.setError('');
  const button = await screen.findByRole('button');
  for (const [time, count] of [
    [5000, 1],
    [5900, 1],
    [6100, 2],
  ] as const) {
    now.mockReturnValue(time);
    fireEvent.click(button);
    expect(onRetry).toHaveBeenCalledTimes(count);
  }
});

test('without a status factory, shows the content in every state, and ignores `refreshVM: false`', async () => {
  const drawn: number[] = [];
  const builder = () => {
    drawn.push(model.refreshCount);
    return <Text>{model.viewState}</Text>;
  };
  render(<ProviderWidget model={model} builder={builder} />);
  model.notifyListeners({ refreshVM: false });
  await new Promise(resolve => setTimeout(resolve, 20));
  model.setBusy();
  await screen.findByText('ViewState.busy');
  expect(drawn).toEqual([-1, 0]);
});
