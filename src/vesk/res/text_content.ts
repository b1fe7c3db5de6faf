import { settings } from '../config/settings';

export const TextContent = {
  app_name: 'Terravo',
  app_service_phone: settings.servicePhone,
} as const;
