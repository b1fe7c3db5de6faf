/*
 * Imitates an object storage service: it issues signed upload policies, takes uploads as multipart
 * forms and serves files. The client sends an issued policy back with its file, and the upload
 * handler passes both to `store`, which writes the file only if `faultOf` and the path check find
 * nothing wrong. Downloads look in the upload folder and in the bundled media, and may return a
 * scaled rendition instead of the file.
 */
import { createHmac, randomBytes } from 'node:crypto';
import { createWriteStream, existsSync, mkdirSync } from 'node:fs';
import { dirname, join, resolve, sep } from 'node:path';
import { pipeline } from 'node:stream/promises';

import multipart, { type MultipartFile } from '@fastify/multipart';
import files from '@fastify/static';
import type { FastifyInstance, FastifyReply } from 'fastify';

import { now } from './clock';
import { renditionOf } from './renditions';

const MEDIA = join(__dirname, 'media');
const FOLDER = 'user';
const KEY_ID = 'terravo-storage';
/**
 * Made anew in each process, so policies issued before a restart are refused afterwards.
 */
const secret = randomBytes(32);
const sign = (policy: string) => createHmac('sha1', secret).update(policy).digest('base64');

/** A signed permission to upload, valid for five minutes. */
export function issuePolicy() {
  // In seconds, while `now()` is in milliseconds: 1,000,500 gives 1000 + 300 = 1300.
  const expire = Math.floor(now() / 1000) + 300;
  const policy = Buffer.from(JSON.stringify({ expire, folder: FOLDER })).toString('base64');
  return {
    accessid: KEY_ID,
    policy,
    signature: sign(policy),
    dir: FOLDER,
    host: '{storage}',
    expire: String(expire),
    ossUrl: `{storage}${FOLDER}/`,
  };
}

/** Stores uploads in `folder`, and serves them together with the pictures and videos of the seed data. */
export function objectStorage(server: FastifyInstance, folder: string) {
  mkdirSync(folder, { recursive: true });
  void server.register(multipart, { limits: { fileSize: 1 << 29 } });
  // Stored files never change, so the client may cache them and show them offline.
  void server.register(files, { root: [folder, MEDIA], serve: false, maxAge: '1d' });

  server.get<{ Params: { '*': string }; Querystring: Record<string, unknown> }>(
    '/storage/*',
    async (request, reply) => {
      const path = request.params['*'];
      const process = String(request.query['x-oss-process']);
      // A snapshot is a picture stored beside its video: `a/b.mp4` is answered with `a/b.jpg`.
      if (process.startsWith('video/snapshot')) return reply.sendFile(path.replace(/\.\w+$/, '.jpg'));
      // Uploads take precedence over media of the same path. A path that leaves a root through
      // `..` does not match it.
      const root = [folder, MEDIA].find(it => isWithin(it, join(it, path)) && existsSync(join(it, path)));
      const smaller = root && (await renditionOf(join(root, path), process));
      if (!smaller) return reply.sendFile(path);
      return reply.type('image/webp').header('cache-control', 'public, max-age=86400').send(smaller);
    },
  );

  server.post('/storage/', async (request, reply) => {
    const fields: Record<string, unknown> = {};
    for await (const part of request.parts()) {
      // Ignores the fields after the file.
      if (part.type === 'file') return store(part, fields, folder, reply);
      fields[part.fieldname] = part.value;
    }
    return reply.code(400).send('The form has no file');
  });
}

/**
 * The separator keeps a sibling such as `/data/user2` from counting as inside `/data/user`.
 */
const isWithin = (folder: string, file: string) => file.startsWith(folder + sep);

async function store(
  file: MultipartFile,
  fields: Record<string, unknown>,
  folder: string,
  reply: FastifyReply,
) {
  // Resolves `..` before the check below, so `user/../b.txt` becomes `b.txt` outside the `user`
  // folder and is refused. A missing key becomes the name "undefined", which is outside too.
  const path = resolve(folder, String(fields.key));
  const fault = faultOf(fields) ?? (isWithin(resolve(folder, FOLDER), path) ? null : 'key');
  if (fault) {
    // Drains the unwanted file, because unread data would keep the request from finishing.
    file.file.resume();
    return reply.code(403).send(`Refused because of the field "${fault}"`);
  }
  mkdirSync(dirname(path), { recursive: true });
  await pipeline(file.file, createWriteStream(path));
  return reply.code(fields.success_action_status === '200' ? 200 : 204).send();
}

/** The name of the first invalid field, or null. */
function faultOf({ OSSAccessKeyId, policy, signature }: Record<string, unknown>): string | null {
  if (OSSAccessKeyId !== KEY_ID) return 'OSSAccessKeyId';
  if (typeof policy !== 'string') return 'policy';
  // Has to precede the parsing below, so that only text signed with this process's secret reaches
  // `JSON.parse`.
  if (signature !== sign(policy)) return 'signature';
  const { expire } = JSON.parse(Buffer.from(policy, 'base64').toString()) as { expire: number };
  return expire * 1000 < now() ? 'policy' : null;
}
