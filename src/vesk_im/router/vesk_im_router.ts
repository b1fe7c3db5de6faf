/*
 * Joins the route lists of ten page folders into one list and hands it to the base router in a
 * single call. Each folder keeps its own list, so the pages of a new folder become reachable
 * through `register` only once its list is imported and spread here.
 */
import { VeskRouter } from '@/vesk_base/router/vesk_router';

import { callsRoutes } from '../pages/calls/routes';
import { captureRoutes } from '../pages/capture/routes';
import { chatRoutes } from '../pages/chat/routes';
import { conversationRoutes } from '../pages/conversation/routes';
import { groupsRoutes } from '../pages/groups/routes';
import { liveRoutes } from '../pages/live/routes';
import { noticesRoutes } from '../pages/notices/routes';
import { privateLiveRoutes } from '../pages/private_live/routes';
import { replayRoutes } from '../pages/replay/routes';
import { viewersRoutes } from '../pages/viewers/routes';

export class VeskIMRouter {
  /** Some names begin with a slash, others do not. Callers have to use exactly these names. */
  static register() {
    // The spreads flatten the lists, so `define` receives single routes in this order and not a
    // list of lists.
    VeskRouter.define([
      ...callsRoutes,
      ...captureRoutes,
      ...chatRoutes,
      ...conversationRoutes,
      ...groupsRoutes,
      ...liveRoutes,
      ...noticesRoutes,
      ...privateLiveRoutes,
      ...replayRoutes,
      ...viewersRoutes,
    ]);
  }
}
