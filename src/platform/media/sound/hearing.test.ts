import { Hearing, type Place } from './hearing';

const [site, product] = [{ name: 'site' }, { name: 'product' }];

/** The product page is open above the site page. */
it.each<[who: Place[], heard: Place[]]>([
  [[site], []],
  [[product], [product]],
  [[site, product], [product]],
  [['window'], ['window']],
  [['window', site], ['window']],
  [['window', product], [product]],
  [['window', 'silent'], ['window']],
  [['call', 'window', site, product, 'silent'], ['call']],
  [
    ['window', 'call', 'call'],
    ['call', 'call'],
  ],
])('while the sounds %j play, the user hears %j', (who, expected) => {
  const hearing = new Hearing();
  hearing.showPage(site);
  hearing.showPage(product);
  const sounds = who.map(place => ({ place, isHeard: false }));
  for (const it of sounds) hearing.play(it.place, isHeard => (it.isHeard = isHeard));
  expect(sounds.filter(it => it.isHeard).map(it => it.place)).toEqual(expected);
});

it('notifies a sound when a page, the view of an SDK or a call mutes or unmutes it', async () => {
  const hearing = new Hearing();
  const story: string[] = [];
  const follow = (name: string) => (isHeard: boolean) => story.push(`${name} ${isHeard ? 'on' : 'off'}`);
  const tell = () => story.splice(0).join(', ');
  hearing.showPage(site);
  hearing.play(site, follow('site'));
  hearing.play('window', follow('window'));
  expect(tell()).toBe('site on, window off');

  hearing.showPage(product);
  expect(tell()).toBe('site off, window on');
  const end = hearing.play(product, follow('video'));
  end();
  end();
  expect(tell()).toBe('window off, video on, window on');
  hearing.showPage(site);
  expect(tell()).toBe('site on, window off');

  let close = () => {};
  const view = hearing.below(new Promise<void>(resolve => (close = resolve)));
  expect([tell(), hearing.here === site]).toEqual(['site off, window on', false]);
  close();
  await view;
  expect([tell(), hearing.here === site]).toEqual(['site on, window off', true]);

  const hangUp = hearing.play('call');
  expect([tell(), hearing.isCalling]).toEqual(['site off', true]);
  hearing.showPage(product);
  expect(tell()).toBe('');
  hangUp();
  expect(tell()).toBe('window on');
});
