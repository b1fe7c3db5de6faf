import { notBuilt } from '@/vesk_base/router/not_built';

declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    '/myFavorites': Plain;
  }
}

export const favoritesRoutes = [notBuilt('/myFavorites', '我的收藏')];
