import { Emitter } from '@/platform/emitter';
import { ask } from '@/vesk_base/api/ask';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import type { HttpData } from '@/wexa_http/http_data';

import type { FixMyPersonalInfoApi, ProfileChange } from '../../../api/mine/my_center_api';
import { Global } from '../../../config/global';
import type { LoginEntity } from '../../../entity/login/login_entity';
import { UserViewModel } from '../../../view_model/user_view_model';

type Fields = Partial<Pick<LoginEntity, 'name' | 'avatar' | 'sex' | 'phone' | 'bgImage'>>;

/** Counts the saved changes, to recognise a stale profile that was requested before the last one. */
let saves = 0;

/** Fires when the server has accepted a change, even if the page that has sent it is closed by then. */
export const profileSaved = new Emitter();

export function changeStoredUser(fields: Fields) {
  const user = Global.getLocalUserAccount();
  if (user) UserViewModel.instance.updateUserEntity(Object.assign(user, fields));
}

/** Sends a change, and stores it once the server has accepted it. Closing the page does not cancel this. */
export async function saveProfile(api: FixMyPersonalInfoApi, change: ProfileChange): Promise<boolean> {
  const owner = Global.getUserId();
  const { success } = await ask(api, change);
  if (!success || owner !== Global.getUserId()) return false;
  saves++;
  changeStoredUser(fieldsOf(change));
  profileSaved.emit();
  ToastUtil.showPositiveToast('保存成功!');
  return true;
}

/** Copies the server's profile to the stored user and returns it; null if the request has failed or is stale. */
export async function syncProfile(request: Promise<HttpData<LoginEntity>>): Promise<LoginEntity | null> {
  const [owner, savesBefore] = [Global.getUserId(), saves];
  const { result } = await request;
  if (!result || owner !== Global.getUserId() || savesBefore !== saves) return null;
  const { sex, name, avatar, phone } = result;
  changeStoredUser({ sex, name, avatar, phone });
  return result;
}

function fieldsOf(change: ProfileChange): Fields {
  if ('backgroundImg' in change) return { bgImage: change.backgroundImg };
  return 'gender' in change ? { sex: change.gender } : change;
}
