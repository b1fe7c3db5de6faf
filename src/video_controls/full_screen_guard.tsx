import { StatusBar } from '@/platform/view/status_bar';
import { BackGuard } from '@/vesk_base/widgets/back_guard';
import { useSelector } from '@/vesk_base/widgets/provider_widget';

import type { ControlledVideoController } from './controlled_video_controller';

/** In full screen, hides the status bar and makes the back button leave full screen instead of the page. */
export function FullScreenGuard({ controller }: { controller: ControlledVideoController }) {
  const leave = () => {
    controller.exitFullScreen();
    return false;
  };
  return (
    useSelector(controller, it => it.isFullScreen) && (
      <BackGuard onWillPop={leave}>
        <StatusBar hidden />
      </BackGuard>
    )
  );
}
