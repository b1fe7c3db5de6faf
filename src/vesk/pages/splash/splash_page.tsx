import type { Unsubscribe } from '@/platform/emitter';
import { pause } from '@/platform/pause';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { BackEvent, NextPageEvent } from '@/vesk_webview/event/web_events';

import { askForConsent } from './consent_dialog';
import { SplashLogo } from './splash_logo';

const COUNTDOWN = 3000;
/** The consent's dialog needs this to fade; a route that comes meanwhile would put it beneath the splash. */
const DIALOG_TIME = 300;

interface Started {
  /** The preferences and whatever else comes first. */
  booted: Promise<unknown>;
  /** The rest of the app, which loads while the splash stands. */
  main: Promise<{
    drawRootAhead: () => Promise<void>;
    openRoot: () => Promise<void>;
    openWebPage: (page: Pick<NextPageEvent, 'webUrl' | 'title' | 'isDarkTheme'>) => void;
  }>;
}

interface Props {
  /** Starts the app; further calls answer the same. */
  start: () => Started;
}

/** The logo. While it stands, the user consents and the rest of the app loads. */
export class SplashPage extends BaseScaffoldState<Props> {
  private readonly stops: Unsubscribe[] = [];
  /** Ends the countdown; there is none before the user has consented. */
  private skipCountdown: (() => void) | null = null;

  override initState() {
    super.initState();
    this.stops.push(VeskApplication.eventBus.on(BackEvent, () => this.skipCountdown?.()));
  }

  override async initData() {
    const { booted, main } = this.props.start();
    await booted;
    const consents = await askForConsent(link =>
      main.then(({ openWebPage }) => openWebPage({ ...link, isDarkTheme: true })),
    );
    if (!consents) return;
    const isDue = this.countDown();
    const [{ drawRootAhead, openRoot }] = await Promise.all([main, pause(DIALOG_TIME)]);
    if (this.mounted) void drawRootAhead();
    await isDue;
    if (this.mounted) await openRoot();
  }

  override dispose() {
    for (const stop of this.stops.splice(0)) stop();
    this.skipCountdown?.();
    super.dispose();
  }

  private countDown() {
    return new Promise<void>(resolve => {
      const timer = setTimeout(resolve, COUNTDOWN);
      this.skipCountdown = () => {
        clearTimeout(timer);
        resolve();
      };
    });
  }

  override buildBody() {
    return <SplashLogo />;
  }
}
