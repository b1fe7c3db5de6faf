export const DAY = 86_400_000;
const OFFSET = 8 * 3_600_000;

/** "yyyy-MM-dd HH:mm" on the servers' clocks. */
export const timeText = (time: number) =>
  new Date(time + OFFSET).toISOString().slice(0, 16).replace('T', ' ');

export const dayText = (time: number) => timeText(time).slice(0, 10);

export const startOfDay = (time: number) => time - ((time + OFFSET) % DAY);
