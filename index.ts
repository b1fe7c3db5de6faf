import { registerRootComponent } from 'expo';
import { createElement } from 'react';

import { MyApp } from '@/vesk/app/my_app';
import { StartPage } from '@/vesk/pages/start_page';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { RouterHandler, VeskRouter } from '@/vesk_base/router/vesk_router';

VeskRouter.define([{ path: '/start', handler: RouterHandler.standard(() => createElement(StartPage)) }]);
void NavigatorUtils.push('/start', { transition: 'none' });
registerRootComponent(MyApp);
void import('./main').then(it => it.start());
