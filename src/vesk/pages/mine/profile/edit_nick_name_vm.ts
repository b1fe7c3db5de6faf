import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';

import { FixMyPersonalInfoApi } from '../../../api/mine/my_center_api';
import { saveProfile } from './stored_profile';

/** A nickname needs at least one of these characters, and may also contain others. */
const NAME_CHARACTER = /[a-zA-Z0-9\u4E00-\u9FA5]/;

export class EditNickNameVM extends ViewStateModel {
  /** Whether the button to clear the text is visible. */
  hasText = true;

  constructor(public nickName: string) {
    super();
  }

  setNickName(text: string) {
    this.nickName = text;
    this.hasText = text !== '';
    this.notifyListeners();
  }

  /** Returns whether the server has accepted the nickname. */
  async saveNickName(): Promise<boolean> {
    const name = this.nickName;
    if (!NAME_CHARACTER.test(name)) {
      ToastUtil.show(name ? '输入的昵称不正确' : '请输入新昵称');
      return false;
    }
    return saveProfile(new FixMyPersonalInfoApi(), { name });
  }
}
