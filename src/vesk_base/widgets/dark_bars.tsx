import { useContext, useEffect } from 'react';

import { StatusBar } from '@/platform/view/status_bar';
import { darkenSystemButtons } from '@/platform/view/system_buttons';

import { VeskApplication } from '../vesk_application';
import { useSelector } from './provider_widget';
import { SurroundingsContext } from './scope';

/** For pages that are completely dark: makes the icons of the system's bars light. */
export function DarkBars() {
  const { route } = useContext(SurroundingsContext);
  const isOnTop = useSelector(VeskApplication.routeObserver, it => !!route && it.page === route);
  useEffect(() => (isOnTop ? darkenSystemButtons() : undefined), [isOnTop]);
  return <StatusBar barStyle="light-content" />;
}
