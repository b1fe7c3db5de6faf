const MASK = '***';

const SECRETS = 'password|token|captcha|userSig|signature|cookie|authorization';
/** In a reply "code" is the outcome, in a request it is what an SMS brought. */
const REQUEST_SECRETS = `${SECRETS}|\\bcode\\b|equipmentCode`;
/** What tells who a person is and where they live. */
const PERSONAL =
  'name|phone|birthDate|address|receiver|recommender|housingEstate|\\b(?:wx|account|province|city|area)';

const patterns = (names: string) => ({
  // "name":"value"; the quotes carry backslashes where the JSON is a text inside other JSON.
  json: new RegExp(`((\\\\*")[\\w-]*(?:${names})\\w*\\2\\s*:\\s*)(?:\\2.*?(?<!\\\\)\\2|[\\w.+-]+)`, 'gi'),
  query: new RegExp(`([?&][\\w-]*(?:${names})\\w*=)[^&#\\s"\\\\]+`, 'gi'),
  header: new RegExp(`^([\\w-]*(?:${names})[\\w-]*: ).+$`, 'gim'),
});
const inRequest = patterns(REQUEST_SECRETS);
const inReply = patterns(SECRETS);
const personal = patterns(PERSONAL);

/**
 * A text for a log or a report without the secrets in its JSON, addresses and header lines. `known` are secrets
 * that are to vanish wherever they stand.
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

/** For a text that leaves the platform: without the personal data in its JSON and addresses. */
export const maskPersonalData = (text: string) =>
  text.replace(personal.json, `$1$2${MASK}$2`).replace(personal.query, `$1${MASK}`);
