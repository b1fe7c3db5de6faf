/** What the message service calls a chat; nothing stays nothing. */
export const c2cId = (userId: string | null) => (userId ? `c2c_${userId}` : userId);
export const groupId = (id: string | null) => (id ? `group_${id}` : id);
