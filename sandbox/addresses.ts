import type { FastifyRequest } from 'fastify';

/** The host name and the port that a request was sent to. */
type Place = Pick<FastifyRequest, 'hostname' | 'socket'>;

/**
 * The placeholders in the sandbox's data, each with the address that replaces it in replies. The addresses contain the
 * host name of the request, since a phone cannot reach the sandbox as 127.0.0.1.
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

/** Replaces the addresses in a request by their placeholders again, before the sandbox stores the data. */
export const takeOutAddresses = (text: string, request: Place) =>
  addresses(request).reduce((rest, [name, address]) => rest.replaceAll(address, name), text);
