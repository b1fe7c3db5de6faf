import { settings } from '../config/settings';

export const TextContent = {
  app_name: 'Terravo',
} as const;
