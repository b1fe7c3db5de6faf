import { useContext, useEffect, useId, useLayoutEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { ClipPath, Ellipse, G, Image, Path, Rect, Svg } from 'react-native-svg';

import { placeSprite } from '../../utils/svga/place_sprite';
import { SvgaController } from '../../utils/svga/svga_controller';
import type { SvgaShape, SvgaSprite } from '../../utils/svga/svga_movie';
import { VeskApplication } from '../../vesk_application';
import { useSelector } from '../provider_widget';
import { HiddenTabContext, SurroundingsContext } from '../scope';

interface Frame {
  width: number;
  height: number;
  fit?: 'contain' | 'cover';
}

/** Shows the controller's animation, or an empty box until it has loaded. */
function SvgaView({ controller, width, height, fit }: Frame & { controller: SvgaController }) {
  const movie = useSelector(controller, it => it.movie);
  return (
    <View aria-hidden style={{ width, height, pointerEvents: 'none' }}>
      {movie && (
        <Svg
          width={width}
          height={height}
          viewBox={`0 0 ${movie.width} ${movie.height}`}
          preserveAspectRatio={fit === 'cover' ? 'xMidYMid slice' : 'xMidYMid meet'}
        >
          {movie.sprites.map((sprite, index) => (
            <Sprite key={index} sprite={sprite} controller={controller} />
          ))}
        </Svg>
      )}
    </View>
  );
}

/** Plays a packaged animation in a loop. Pauses it below another page and in a hidden tab. */
export function SvgaLoop({
  path,
  package: packageName,
  ...frame
}: Frame & { path: string; package?: string }) {
  const [controller] = useState(() => new SvgaController());
  const { route } = useContext(SurroundingsContext);
  const isHidden = useContext(HiddenTabContext);
  const movie = useSelector(controller, it => it.movie);
  useEffect(() => {
    void controller.load(path, { package: packageName });
    return () => controller.clear();
  }, [controller, path, packageName]);
  useEffect(() => {
    // Starts and stops the controller directly, so that opening or closing a page does not render the animations again.
    const stack = VeskApplication.routeObserver;
    let plays = false;
    const follow = () => {
      const isSeen = !isHidden && !(route && stack.isCovered(route));
      if (isSeen === plays) return;
      plays = isSeen;
      if (plays) controller.loop();
      else controller.stop();
    };
    follow();
    const stop = stack.addListener(follow);
    return () => {
      stop();
      controller.stop();
    };
  }, [controller, movie, isHidden, route]);
  return <SvgaView controller={controller} {...frame} />;
}

function Sprite({ sprite, controller }: { sprite: SvgaSprite; controller: SvgaController }) {
  const node = useRef<InstanceType<typeof G>>(null);
  const clipId = useId();
  const [drawing, setDrawing] = useState(sprite.frames[0]?.drawing);

  useLayoutEffect(() => {
    const show = () => {
      const frame = sprite.frames[controller.frame];
      if (!frame || !node.current) return;
      placeSprite(node.current, frame);
      setDrawing(frame.drawing);
    };
    show();
    return controller.frameChanges.listen(show);
  }, [sprite, controller]);

  if (!drawing) return null;
  const { clipPath, width, height, shapes } = drawing;
  return (
    <G ref={node}>
      {clipPath ? (
        <ClipPath id={clipId}>
          <Path d={clipPath} />
        </ClipPath>
      ) : null}
      <G clipPath={clipPath ? `url(#${clipId})` : undefined}>
        {sprite.image && (
          <Image href={{ uri: sprite.image }} width={width} height={height} preserveAspectRatio="none" />
        )}
        {shapes.map((shape, index) => (
          <Shape key={index} {...shape} />
        ))}
      </G>
    </G>
  );
}

function Shape({ outline, matrix, lineCap, lineJoin, lineDash, miterLimit, ...colors }: SvgaShape) {
  const [dash = 0, gap = 0, offset = 0] = lineDash;
  const style = {
    ...colors,
    transform: [...matrix] as [number, number, number, number, number, number],
    strokeLinecap: lineCap,
    strokeLinejoin: lineJoin,
    ...(miterLimit > 0 && { strokeMiterlimit: miterLimit }),
    ...(dash + gap > 0 && { strokeDasharray: [dash, gap], strokeDashoffset: offset }),
  };
  if ('path' in outline) return <Path d={outline.path} {...style} />;
  if ('rect' in outline) {
    const [x, y, width, height, rx] = outline.rect;
    return <Rect x={x} y={y} width={width} height={height} rx={rx} {...style} />;
  }
  const [cx, cy, rx, ry] = outline.ellipse;
  return <Ellipse cx={cx} cy={cy} rx={rx} ry={ry} {...style} />;
}
