import type { FastifyRequest } from 'fastify';

/** How the sandbox was reached. */
type Place = Pick<FastifyRequest, 'hostname' | 'socket'>;

/**
 * The sandbox's data names its own addresses as "{platform}", "{storage}", "{live}" and "{mall}". The app gets them
 * as it reached the sandbox itself, be it as 127.0.0.1 or from a phone.
 */
function addresses({ hostname, socket }: Place): [name: string, address: string][] {
  const port = socket.localPort!;
  return [
    ['{platform}', `http://${hostname}:${port}/`],
    ['{storage}', `http://${hostname}:${port + 1}/storage/`],
    ['{live}', `http://${hostname}:${port + 1}/live/`],
    ['{mall}', `http://${isThisMachine(hostname) ? 'mall.localhost' : hostname}:${port}/`],
  ];
}

const isThisMachine = (hostname: string) => ['localhost', '127.0.0.1'].includes(hostname);

export const fillInAddresses = (text: string, request: Place) =>
  addresses(request).reduce((rest, [name, address]) => rest.replaceAll(name, address), text);

/** The other way, for what the app sends back to be kept. */
export const takeOutAddresses = (text: string, request: Place) =>
  addresses(request).reduce((rest, [name, address]) => rest.replaceAll(address, name), text);
