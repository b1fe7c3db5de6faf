import type { Unsubscribe } from '@/platform/emitter';
import { pause } from '@/platform/pause';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { BackGuard } from '@/vesk_base/widgets/back_guard';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { BackEvent, NextPageEvent } from '@/vesk_webview/event/web_events';

import { identifyDevice } from '../../app/app_plugin';
import { askForConsent } from './consent_dialog';
import { SplashLogo } from './splash_logo';

const COUNTDOWN = 3000;
/** Milliseconds for the consent dialog to fade out. Pre-rendering the root page earlier would hide it at once. */
const DIALOG_TIME = 300;

interface Started {
  /** Resolves when the preferences and the other basics have loaded. */
  booted: Promise<unknown>;
  /** The rest of the app, which loads while the splash page shows. */
  main: Promise<{
    drawRootAhead: () => Promise<void>;
    openRoot: () => Promise<void>;
    openWebPage: (page: Pick<NextPageEvent, 'webUrl' | 'title' | 'isDarkTheme'>) => void;
  }>;
}

interface Props {
  /** Starts the app. Further calls return the same promises. */
  start: () => Started;
}

/** Shows the logo while the user accepts the privacy policy and the rest of the app loads. */
export class SplashPage extends BaseScaffoldState<Props> {
  private readonly stops: Unsubscribe[] = [];
  /** Opens the root page before `COUNTDOWN` is over; null until the user has accepted the privacy policy. */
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
    const [{ drawRootAhead, openRoot }] = await Promise.all([main, pause(DIALOG_TIME), identifyDevice()]);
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

  override get isNoPop() {
    return true;
  }

  override buildBody() {
    return (
      <BackGuard onWillPop={() => this.onWillPop()}>
        <SplashLogo />
      </BackGuard>
    );
  }
}
