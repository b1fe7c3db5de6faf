import { visitEveryRoute } from './every_route';

visitEveryRoute(2, 3);
