/*
 * Gives the camera and photo album routes their types and builds the page for each path. The
 * interface and the array list the same paths: the first types the `arg` that the second hands to
 * its page. Routes that take an argument also have an `example`, which loads one from the server,
 * starting from the first camera in the reply.
 */
import { route } from '@/vesk_base/router/vesk_router';

import { EquipmentServeRecordApi } from '../../api/cameras/equipment_apis';
import { PhotoAlbumListFor7DataApi } from '../../api/cameras/photo_album_apis';
import { DeviceResEntity } from '../../entity/cameras/device_res_entity';
import { PhotoAlbum7DaysListPage } from './album/photo_album_7days_page';
import { PhotoAlbumMorePage } from './album/photo_album_more_page';
import { type DeviceDetailArg, deviceDetailArgOf } from './device_detail_arg';
import { MyDevicePage } from './list/my_device_page';
import { DecorationLivePage } from './live/decoration_live_page';
import { DecorationLiveEditDeviceNamePage } from './rename/decoration_live_edit_device_name_page';
import { DecorationLiveMoreAction } from './rename/decoration_live_more_action';

/**
 * Declaration merging adds these entries to the router's own `Routes` interface, so a path and its
 * argument are checked together.
 */
declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    '/myDevice': Plain;
    '/deviceDetail': { arg: DeviceDetailArg };
    '/decorationLiveMoreActionPage': { arg: DeviceDetailArg };
    /** Returns the saved name. */
    '/decorationLiveEditDeviceNamePage': { arg: DeviceDetailArg; result: string };
    '/decoration/photoAlbumPage': { arg: { serveRecordId: string } };
    '/decoration/photoAlBumDetails': { arg: { serveRecordId: string; dateInfo: string } };
  }
}

/**
 * Without a result, or with an empty list, a blank `DeviceResEntity` stands in, so the examples
 * still get an argument. The 0 is the camera's index in the list.
 */
async function firstCamera() {
  const { result } = await new EquipmentServeRecordApi().start();
  return deviceDetailArgOf(result?.[0] ?? new DeviceResEntity(), 0);
}

export const camerasRoutes = [
  route('/myDevice', () => <MyDevicePage />),
  route('/deviceDetail', arg => <DecorationLivePage detailArg={arg} />, { example: () => firstCamera() }),
  route('/decorationLiveMoreActionPage', arg => <DecorationLiveMoreAction arg={arg} />, {
    example: () => firstCamera(),
  }),
  route('/decorationLiveEditDeviceNamePage', arg => <DecorationLiveEditDeviceNamePage arg={arg} />, {
    example: () => firstCamera(),
  }),
  route('/decoration/photoAlbumPage', arg => <PhotoAlbum7DaysListPage serveRecordId={arg.serveRecordId} />, {
    example: async () => ({ serveRecordId: String((await firstCamera()).id) }),
  }),
  route(
    '/decoration/photoAlBumDetails',
    arg => <PhotoAlbumMorePage serveRecordId={arg.serveRecordId} dateInfo={arg.dateInfo} />,
    {
      example: async () => {
        const serveRecordId = String((await firstCamera()).id);
        const { result } = await new PhotoAlbumListFor7DataApi().start({ id: serveRecordId });
        // The date comes from index 1, the second entry of the list. With one entry or none it is
        // an empty string.
        return { serveRecordId, dateInfo: result?.[1]?.dateFormat ?? '' };
      },
    },
  ),
];
