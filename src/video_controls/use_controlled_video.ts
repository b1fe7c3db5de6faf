import { createContext, useContext } from 'react';

import type { ControlledVideoController } from './controlled_video_controller';

export const ControlledVideoContext = createContext<ControlledVideoController | null>(null);

/** The controller of the player around a view, if there is one. */
export const useControlledVideo = () => useContext(ControlledVideoContext);
