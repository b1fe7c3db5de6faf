/*
 * Registers the media viewer under the name `commonMediaListPage` and ties that name to the type
 * of its argument, so that the route table and the type declaration have to be changed together.
 */
import { route } from '@/vesk_base/router/vesk_router';

import { settings } from '../../config/settings';
import { MediaType, type MediaViewerPageArgs } from '../../entity/viewers/media_entity';
import { MediaViewerPage } from './media_viewer_page';

export type { MediaViewerPageArgs };

/**
 * Merges into the router's own `Routes` interface. It exists for the type checker only and
 * registers nothing at run time.
 */
declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    commonMediaListPage: { arg: MediaViewerPageArgs };
  }
}

export const viewersRoutes = [
  route('commonMediaListPage', arg => <MediaViewerPage arg={arg} />, {
    // Being a function, it reads the storage URL when it is called, not when the module loads. The
    // four items cover a picture and a video, each with and without a caption.
    example: () => ({
      startIndex: 0,
      mediaList: [
        {
          mediaType: MediaType.Image,
          desc: '2026-03-02',
          url: `${settings.storageUrl}cases/kitchen_nordic.webp`,
        },
        {
          mediaType: MediaType.Video,
          desc: '2026-03-04',
          url: `${settings.storageUrl}videos/site_visit.mp4`,
        },
        { mediaType: MediaType.Video, desc: '', url: `${settings.storageUrl}videos/living_room.mp4` },
        { mediaType: MediaType.Image, desc: '', url: `${settings.storageUrl}cases/study_japandi_wide.webp` },
      ],
    }),
  }),
];
