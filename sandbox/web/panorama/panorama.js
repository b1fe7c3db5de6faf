// Fakes panoramas: the photo of a room and its mirror image alternate on a cylinder around the viewer.
(async () => {
  const canvas = document.querySelector('canvas');
  const door = document.querySelector('button');
  const tell = (type, data) => window._APP_ACTION_panoEvent?.postMessage(JSON.stringify({ type, data }));

  /** The angle that one picture covers. */
  const SPAN = Math.PI / 3;
  /** The angle at which the button to the next room is. */
  const DOOR = -0.12;
  /** How much higher the picture is than the window, so that the user can look up and down. */
  const ZOOM = 1.15;
  const STRIP = 2;

  let picture = null;
  let wanted = null;
  let yaw = 0;
  let pitch = 0;

  /** The distance from the viewer to the screen, in pixels. */
  const depth = () => (innerHeight * ZOOM * picture.width) / picture.height / SPAN;

  function draw() {
    if (!picture) return;
    const [width, height] = [(canvas.width = innerWidth), (canvas.height = innerHeight)];
    const pen = canvas.getContext('2d');
    const columnAt = x => {
      const turns = (yaw + Math.atan((x - width / 2) / depth())) / SPAN + 0.5;
      return (1 - Math.abs((((turns % 2) + 2) % 2) - 1)) * (picture.width - 1);
    };
    for (let x = 0; x < width; x += STRIP) {
      const tall = height * ZOOM * Math.hypot(1, (x - width / 2) / depth());
      const top = (height - tall + pitch * height * (ZOOM - 1)) / 2;
      pen.drawImage(picture, columnAt(x), 0, 1, picture.height, x, top, STRIP, tall);
    }
    door.hidden = Math.cos(DOOR - yaw) < 0.3;
    door.style.left = `${width / 2 + Math.tan(DOOR - yaw) * depth()}px`;
  }

  const { data } = await (await fetch(`description${location.search}`)).json();
  if (!data) return void (document.querySelector('p').hidden = false);
  const scenes = data.sceneList;

  function enter(id) {
    const index = scenes.findIndex(it => it.id === id);
    if (index < 0) return;
    const next = scenes[(index + 1) % scenes.length];
    const image = (wanted = new Image());
    image.onload = () => {
      if (image !== wanted) return;
      [picture, yaw, pitch] = [image, 0, 0];
      canvas.setAttribute('aria-label', scenes[index].title);
      door.textContent = `前往${next.title}`;
      door.onclick = () => enter(next.id);
      draw();
      tell('scene-loaded', id);
    };
    image.src = scenes[index].pictureUrl;
  }

  let finger = null;
  canvas.addEventListener('pointerdown', event => {
    finger = event;
    canvas.setPointerCapture(event.pointerId);
  });
  canvas.addEventListener('lostpointercapture', () => (finger = null));
  canvas.addEventListener('pointermove', event => {
    if (!picture || event.pointerId !== finger?.pointerId) return;
    yaw -= (event.clientX - finger.clientX) / depth();
    pitch = Math.min(Math.max(pitch + (event.clientY - finger.clientY) / 120, -1), 1);
    finger = event;
    draw();
  });
  addEventListener('resize', draw);

  window._APP_EVENT_panoAction = ({ type, data: id }) => type === 'request-change-scene' && enter(id);
  tell('pano-data', data);
  enter(scenes[0].id);
})();
