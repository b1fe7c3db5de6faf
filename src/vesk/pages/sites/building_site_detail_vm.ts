import { connectivity } from '@/platform/device/connectivity';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';
import { VeskEventTracker } from '@/vesk_gio/vesk_event_tracker';

import { CommonConfigApi } from '../../api/app/common_api';
import { BuildingSiteApi } from '../../api/sites/building_site_apis';
import { Global } from '../../config/global';
import { ongoingStageIndex } from '../../entity/progress/online_watcher_progress_entity';
import { BuildingSiteDataEntity, type Equipments } from '../../entity/sites/building_site_data_entity';
import { PresenceTimer } from './presence_timer';

/** The data of a building site, the state of its page, such as full screen, and the page's analytics. */
export class BuildingSiteDetailVM extends ViewStateModel {
  entity = new BuildingSiteDataEntity();
  /** Index of the camera or recording on which the pager has stopped. */
  currentIndex = 0;
  isFullScreen = false;
  isSoundOn = false;
  showMask = false;

  readonly presence: PresenceTimer;
  private readonly attributes: Record<string, string | null>;
  private mobileNetTipped = false;

  constructor(
    private readonly id: number | null,
    name: string,
  ) {
    super();
    this.attributes = {
      constructionId_var: id === null ? null : String(id),
      ...(name && { constructionName_var: name }),
    };
    this.presence = new PresenceTimer('constructionSiteDetailsTime', this.attributes);
  }

  get equipments() {
    return this.entity.equipments ?? [];
  }

  get videos() {
    return this.entity.videos ?? [];
  }

  get isLive() {
    return this.equipments.length > 0;
  }

  get stages() {
    return this.entity.projectReport?.types ?? [];
  }

  /** The ongoing stage, or the last one if all are finished. */
  get currentStageName() {
    return (this.stages[ongoingStageIndex(this.stages)] ?? this.stages.at(-1))?.name ?? '';
  }

  /** The query parameter that tells the booking page from which site the user came. */
  get bookingSuffix() {
    return `&originType=${encodeURIComponent(`6|${this.entity.estateVO?.housingEstateId ?? ''}||`)}`;
  }

  enter() {
    this.track('constructionSiteDetails');
    this.presence.start();
  }

  gioOfUnderstand() {
    this.track('understandServiceClick');
  }

  gioOfScheduled() {
    this.track('orderServiceClick');
  }

  async getDetailData() {
    this.setBusy();
    const { success, result } = await this.ask(new BuildingSiteApi(), { id: this.id }, { quiet: true });
    this.entity = result ?? new BuildingSiteDataEntity();
    if (success) this.setIdle();
    else this.setError('');
  }

  /** Loads new access tokens for all cameras of the site. Returns that of `camera`, or its old one if that fails. */
  async renewToken(camera: Equipments) {
    const { result } = await this.ask(new BuildingSiteApi(), { id: this.id }, { quiet: true });
    for (const it of this.equipments) {
      const latest = result?.equipments?.find(({ serialNo }) => serialNo === it.serialNo);
      if (latest?.liveToken) it.liveToken = latest.liveToken;
    }
    return camera.liveToken;
  }

  async getCommonConfig() {
    const { result } = await this.ask(new CommonConfigApi(), { type: '1' });
    if (result) Global.saveCommonConfig(result);
    return result;
  }

  settleOn(index: number) {
    this.currentIndex = index;
    this.notifyListeners({ refreshVM: false });
  }

  toggleSound(isOn = true) {
    this.isSoundOn = isOn;
    this.notifyListeners({ refreshVM: false });
  }

  toggleFullscreen() {
    this.isFullScreen = !this.isFullScreen;
    this.notifyListeners();
  }

  toggleMask(show: boolean) {
    if (show === this.showMask) return;
    this.showMask = show;
    this.notifyListeners({ refreshVM: false });
  }

  /** Warns the user once per visit if the stream uses mobile data. */
  async checkMobileNet() {
    if (this.mobileNetTipped || (await connectivity.current()) !== 'mobile' || this.mobileNetTipped) return;
    this.mobileNetTipped = true;
    ToastUtil.show('当前为非Wifi环境，请注意流量消耗');
  }

  override dispose() {
    this.presence.stop();
    super.dispose();
  }

  private track(eventId: string) {
    void VeskEventTracker.trackCustomEvent(eventId, this.attributes);
  }
}
