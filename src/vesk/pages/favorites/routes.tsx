/*
 * Makes the favourites page reachable as '/myFavorites' and adds that path to the router's types.
 */
import { route } from '@/vesk_base/router/vesk_router';

import { MyFavoritesPage } from './my_favorites_page';

declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    '/myFavorites': Plain;
  }
}

export const favoritesRoutes = [route('/myFavorites', () => <MyFavoritesPage />)];
