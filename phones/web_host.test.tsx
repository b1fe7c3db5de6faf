import { Component } from 'react';
import { Platform } from 'react-native';
import { create } from 'react-test-renderer';

interface Props {
  onContentProcessDidTerminate(): void;
  onRenderProcessGone(): void;
  onNavigationStateChange(state: object): void;
  onShouldStartLoadWithRequest(request: object): boolean;
  source: { uri: string };
}

const log: string[] = [];

/** The system ends a page's process and leaves the rest to the app: WebKit, and `RNCWebViewClient.java`. */
class NativePage extends Component<Props> {
  override componentDidMount() {
    log.push(`opens ${this.props.source.uri}`);
  }
  override componentWillUnmount() {
    log.push('is taken away');
  }
  reload = () => log.push('loads again');
  override render = () => null;
}
jest.doMock('react-native-webview', () => ({ WebView: NativePage }));

const page = {
  url: 'https://mall.example/',
  userAgent: '',
  channels: [],
  cookies: [],
  onMessage() {},
  shouldLoad: () => false,
  onPageStarted() {},
  onPageFinished() {},
  onTitle() {},
  onProgress() {},
  onError: (error: string) => log.push(`fails: ${error}`),
};

const drawn = () => new Promise(resolve => setTimeout(resolve, 20));

async function open() {
  const { WebHost } = jest.requireActual<typeof import('@/platform/web/web_host')>('@/platform/web/web_host');
  const host = create(<WebHost {...page} />);
  await drawn();
  return () => host.root.findByType(NativePage).props;
}

test('a page that the system has ended comes back, but not for ever', async () => {
  const native = await open();
  const end = async () => {
    if (Platform.OS === 'ios') native().onContentProcessDidTerminate();
    else native().onRenderProcessGone();
    await drawn();
  };
  native().onNavigationStateChange({ canGoBack: true, title: '', url: 'https://mall.example/cart' });
  await end();
  await end();
  const again =
    Platform.OS === 'ios' ? ['loads again'] : ['is taken away', 'opens https://mall.example/cart'];
  expect(log).toEqual(['opens https://mall.example/', ...again, 'fails: other']);
});

test.each([
  ['a frame that the page fills itself', 'about:srcdoc', false, true],
  ['the page itself, from data', 'data:text/html,x', true, false],
  ['a frame that would open an app', 'weixin://pay', false, false],
])('%s', async (_, url, isTopFrame, mayLoad) => {
  const native = await open();
  expect(native().onShouldStartLoadWithRequest({ url, isTopFrame })).toBe(mayLoad);
});
