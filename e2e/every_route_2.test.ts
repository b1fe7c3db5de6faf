/*
 * Tests the root page's tabs, then the second of three shares of the routes.
 */
import { visitEveryRoute, visitRoot } from './every_route';

visitRoot();
visitEveryRoute(2, 3);
