import { OnePress } from '@/vesk_base/utils/one_press';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';

import { OauthZentroInfoApi } from '../../../api/login/oauth_api';
import { CanUpdateInfoApi, FixMyPersonalInfoApi } from '../../../api/mine/my_center_api';
import { Global } from '../../../config/global';
import { saveProfile, syncProfile } from './stored_profile';
import { uploadPickedImage } from './upload_picked_image';

export class EditPersonalVM extends ViewStateModel {
  /** Whether the user may change the profile; null until the server has answered. */
  private canUpdate: boolean | null = null;
  private checking: Promise<void> | null = null;
  private readonly firstTap = new OnePress();
  /** One instance for all changes: it sends them one after another, so that they arrive in order. */
  private readonly saveApi = new FixMyPersonalInfoApi();

  constructor(public bgImage: string | null) {
    super();
  }

  checkCanUpdate(): Promise<void> {
    return (this.checking ??= this.ask(new CanUpdateInfoApi(), { braskId: Global.getUserId() }).then(
      ({ result }) => {
        this.canUpdate = result?.canUpdate ?? null;
        this.checking = null;
      },
    ));
  }

  /** Returns whether the user may change the profile, and shows a toast if not. Ignores taps during the check. */
  async mayChange(what: '头像' | '昵称' | '性别'): Promise<boolean> {
    if (this.canUpdate === null) {
      if (this.firstTap.isTaken()) return false;
      await this.firstTap.run(() => this.checkCanUpdate());
    }
    if (this.canUpdate === false) ToastUtil.show(`工人身份暂不支持修改${what}`);
    return this.canUpdate === true && !this.disposed;
  }

  async updateAvatar() {
    const avatar = await uploadPickedImage();
    if (avatar) await saveProfile(this.saveApi, { avatar });
  }

  async updateBgImage() {
    const backgroundImg = await uploadPickedImage();
    if (!backgroundImg || !(await saveProfile(this.saveApi, { backgroundImg }))) return;
    this.bgImage = backgroundImg;
    this.notifyListeners();
  }

  async saveSex(gender: number) {
    await saveProfile(this.saveApi, { gender });
  }

  async getPersonalInfo() {
    await syncProfile(this.ask(new OauthZentroInfoApi()));
  }
}
