import { VeskRouter } from '@/vesk_base/router/vesk_router';

import { addressesRoutes } from '../pages/addresses/routes';
import { assistantRoutes } from '../pages/assistant/routes';
import { camerasRoutes } from '../pages/cameras/routes';
import { casesRoutes } from '../pages/cases/routes';
import { checkoutRoutes } from '../pages/checkout/routes';
import { commentsRoutes } from '../pages/comments/routes';
import { favoritesRoutes } from '../pages/favorites/routes';
import { groupBuyingRoutes } from '../pages/group_buying/routes';
import { homeRoutes } from '../pages/home/routes';
import { housesRoutes } from '../pages/houses/routes';
import { loginRoutes } from '../pages/login/routes';
import { mineRoutes } from '../pages/mine/routes';
import { ordersRoutes } from '../pages/orders/routes';
import { peopleRoutes } from '../pages/people/routes';
import { progressRoutes } from '../pages/progress/routes';
import { rootPageRoutes } from '../pages/root_page/routes';
import { servicesRoutes } from '../pages/services/routes';
import { settleRoutes } from '../pages/settle/routes';
import { sitesRoutes } from '../pages/sites/routes';
import { topicsRoutes } from '../pages/topics/routes';
import { videosRoutes } from '../pages/videos/routes';
import { viewersRoutes } from '../pages/viewers/routes';

/** All pages except the root page. Servers and web pages open them by name, so misspelt names must stay. */
export const registerRoutes = () =>
  VeskRouter.define([
    ...addressesRoutes,
    ...assistantRoutes,
    ...camerasRoutes,
    ...casesRoutes,
    ...checkoutRoutes,
    ...commentsRoutes,
    ...favoritesRoutes,
    ...groupBuyingRoutes,
    ...homeRoutes,
    ...housesRoutes,
    ...loginRoutes,
    ...mineRoutes,
    ...ordersRoutes,
    ...peopleRoutes,
    ...progressRoutes,
    ...rootPageRoutes,
    ...servicesRoutes,
    ...settleRoutes,
    ...sitesRoutes,
    ...topicsRoutes,
    ...videosRoutes,
    ...viewersRoutes,
  ]);
