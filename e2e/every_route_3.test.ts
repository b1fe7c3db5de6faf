/*
 * Tests the last share: routes whose index in `ROUTES` leaves remainder 2 when divided by 3.
 */
import { visitEveryRoute } from './every_route';

visitEveryRoute(3, 3);
