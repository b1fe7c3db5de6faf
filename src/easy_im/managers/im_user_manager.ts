/*
 * Looks up users by id and parses the replies into entities.
 */
import { UserEntity } from '../entity/user_entity';
import { sdk } from '../im_channel';

export class ImUserManager {
  async getUsersInfo(args: { userIDList: string[] }) {
    return UserEntity.listFrom(await sdk.invoke('getUsersInfo', args));
  }
}
