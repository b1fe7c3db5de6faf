/** The message service's id of a conversation. A missing id is returned as it is. */
export const c2cId = (userId: string | null) => (userId ? `c2c_${userId}` : userId);
export const groupId = (id: string | null) => (id ? `group_${id}` : id);
