const MASK = '***';

const SECRETS = 'password|token|captcha|userSig|signature|cookie|authorization';
/** In replies "code" is the result code; in requests it is the code of an SMS. */
const REQUEST_SECRETS = `${SECRETS}|\\bcode\\b|equipmentCode`;
/** The names of fields with personal data. */
const PERSONAL =
  'name|phone|birthDate|address|receiver|recommender|housingEstate|\\b(?:wx|account|province|city|area)';

const patterns = (names: string) => ({
  // "name":"value"; the quotes are escaped when the JSON is a string inside other JSON.
  json: new RegExp(`((\\\\*")[\\w-]*(?:${names})\\w*\\2\\s*:\\s*)(?:\\2.*?(?<!\\\\)\\2|[\\w.+-]+)`, 'gi'),
  query: new RegExp(`([?&][\\w-]*(?:${names})\\w*=)[^&#\\s"\\\\]+`, 'gi'),
  header: new RegExp(`^([\\w-]*(?:${names})[\\w-]*: ).+$`, 'gim'),
});
const inRequest = patterns(REQUEST_SECRETS);
const inReply = patterns(SECRETS);
const personal = patterns(PERSONAL);

/**
 * Masks the secrets in a text for a log or a report, by the names of fields in its JSON, URLs and header lines. The
 * secrets in `known` are masked everywhere.
 */
export function maskSecrets(
  text: string,
  { isRequest = false, known = [] }: { isRequest?: boolean; known?: (string | null)[] } = {},
): string {
  const { json, query, header } = isRequest ? inRequest : inReply;
  const masked = text.replace(json, `$1$2${MASK}$2`).replace(query, `$1${MASK}`).replace(header, `$1${MASK}`);
  return known
    .flatMap(secret => (secret ? [secret, encodeURIComponent(secret)] : []))
    .reduce((rest, secret) => rest.replaceAll(secret, MASK), masked);
}

/** Masks personal data in JSON and URLs, for texts that are sent to third parties. */
export const maskPersonalData = (text: string) =>
  text.replace(personal.json, `$1$2${MASK}$2`).replace(personal.query, `$1${MASK}`);
