export const TextContent = {
  app_name: 'Terravo',
} as const;
