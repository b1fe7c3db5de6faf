import { any, anyText, bool, int, list, named, one, real, record, text, type Type } from './record';

class CommentEntity extends record({
  id: int,
  text: named('commentText', text),
  price: real,
  isTop: bool,
  code: anyText,
  extra: any,
  author: one(() => AuthorEntity),
  replies: list((): Type<CommentEntity> => CommentEntity),
}) {}
class AuthorEntity extends record({ name: text }) {}

const whole = {
  id: 1,
  commentText: '好看',
  price: 2.5,
  isTop: true,
  code: '7',
  extra: { a: [1] },
  author: { name: '安娜' },
  replies: [],
};

test('a record keeps its values and the order of its fields when read from and written to JSON', () => {
  const comment = CommentEntity.fromJson({ ...whole, unknown: 1, replies: [whole] });
  expect(comment.text).toBe('好看');
  expect(comment.author).toBeInstanceOf(AuthorEntity);
  expect(comment.replies![0]).toBeInstanceOf(CommentEntity);
  expect(JSON.stringify({ comment })).toBe(JSON.stringify({ comment: { ...whole, replies: [whole] } }));
});

test('absent fields are null, also in a record created with `new`', () => {
  const nothing = Object.fromEntries(Object.keys(whole).map(key => [key, null]));
  expect(CommentEntity.fromJson({ id: undefined, author: null }).toJson()).toEqual(nothing);
  expect(new CommentEntity().toJson()).toEqual(nothing);
});

test('a null in a list of texts becomes an empty text, one in a list of numbers throws', () => {
  class Photos extends record({ urls: list(text), sizes: list(int) }) {}
  expect(Photos.fromJson({ urls: ['a.png', null] }).urls).toEqual(['a.png', '']);
  expect(() => Photos.fromJson({ sizes: [1, null] })).toThrow('null is no whole number');
});

test.each([
  [7, '7'],
  [false, 'false'],
  [{ a: 1 }, '{"a":1}'],
])('an `anyText` field reads %p as "%s"', (value, expected) => {
  expect(CommentEntity.fromJson({ code: value }).code).toBe(expected);
});

test.each([
  [{ id: '1' }, 'CommentEntity.id: "1" is no whole number'],
  [{ id: 1.5 }, 'CommentEntity.id: 1.5 is no whole number'],
  [{ id: 2 ** 53 }, 'CommentEntity.id: 9007199254740992 is no whole number'],
  [{ commentText: 1 }, 'CommentEntity.text: 1 is no text'],
  [{ isTop: 1 }, 'CommentEntity.isTop: 1 is no truth value'],
  [{ replies: {} }, 'CommentEntity.replies: {} is no list'],
  [{ replies: [{ author: { name: 1 } }] }, 'AuthorEntity.name: 1 is no text'],
  [[], '[] is no CommentEntity'],
  [null, 'null is no CommentEntity'],
])('reading a record from %j throws "%s"', (json, message) => {
  expect(() => CommentEntity.fromJson(json)).toThrow(message);
});
