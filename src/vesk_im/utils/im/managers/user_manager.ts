/*
 * Loads one user's profile through the SDK's list request, with null for an empty answer.
 */
import type { UserEntity } from '@/easy_im/entity/user_entity';
import { ImClient } from '@/easy_im/im_client';

export class UserManager {
  async getUserInfo(userID: string): Promise<UserEntity | null> {
    const [user] = await ImClient.instance.userManager.getUsersInfo({ userIDList: [userID] });
    return user ?? null;
  }
}
