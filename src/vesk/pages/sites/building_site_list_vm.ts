/*
 * Loads building sites and orders them by distance from the user. The place and the rows may
 * arrive in either order: each arrival triggers the sort, which does nothing until a place is
 * known. A presence timer runs from enter() until dispose().
 */
import type { Place } from '@/platform/device/location_types';
import { RefreshListViewStateModel } from '@/vesk_base/view_model/refresh_list_view_state_model';
import { VeskEventTracker } from '@/vesk_gio/vesk_event_tracker';

import { BuildingSiteListApi } from '../../api/sites/building_site_apis';
import type { BuildingSiteListEntity } from '../../entity/sites/build_site_list_entity';
import { PresenceTimer } from './presence_timer';

const EARTH_RADIUS = 6_378_137;

const rad = (degrees: number) => (degrees * Math.PI) / 180;

/** The distance in metres along the earth's surface. A site without coordinates is further than any other. */
function distance({ estateVO }: BuildingSiteListEntity, from: Place) {
  // The defaults turn missing fields into null, so one check covers both, while a coordinate of 0
  // still counts as present.
  const { latitude = null, longitude = null } = estateVO ?? {};
  if (latitude === null || longitude === null) return Number.MAX_VALUE;
  const along = Math.sin(rad(latitude - from.latitude) / 2) ** 2;
  const across = Math.sin(rad(longitude - from.longitude) / 2) ** 2;
  const chord = Math.sqrt(along + Math.cos(rad(latitude)) * Math.cos(rad(from.latitude)) * across);
  // Rounding can lift chord just above 1 for opposite points on the globe, where asin() would
  // return NaN and upset the sort.
  return Math.round(2 * Math.asin(Math.min(chord, 1)) * EARTH_RADIUS);
}

/** The sites that can be watched, sorted by distance once the user's location is known. */
export class BuildingSiteListVM extends RefreshListViewStateModel<BuildingSiteListEntity> {
  readonly presence = new PresenceTimer('constructionSiteListTime');
  private place: Place | null = null;

  override get pageSize() {
    return 1000;
  }

  enter() {
    void VeskEventTracker.trackCustomEvent('constructionSiteList', { businessType_var: '工地直播' });
    this.presence.start();
  }

  setCurrentPlace(place: Place) {
    this.place = place;
    this.sortByDistance();
    if (this.list.length) this.notifyListeners();
  }

  protected override async loadData({ pageNum }: { pageNum: number }) {
    return (await this.answerOf(new BuildingSiteListApi(), { rows: this.pageSize, page: pageNum })) ?? [];
  }

  protected override onCompleted() {
    this.sortByDistance();
  }

  override dispose() {
    this.presence.stop();
    super.dispose();
  }

  private sortByDistance() {
    const { place } = this;
    // Sorts a copy because sort() works in place. Two sites without coordinates compare as
    // MAX_VALUE - MAX_VALUE = 0 and keep their order; Infinity would give NaN.
    if (place) this.list = [...this.list].sort((a, b) => distance(a, place) - distance(b, place));
  }
}
