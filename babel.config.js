/** Removes the `{ example }` argument of each `route(…)`, which release builds do not need, and its unused imports. */
const dropRouteExamples = () => ({
  visitor: {
    Program(program) {
      program.traverse({
        CallExpression(call) {
          if (call.node.callee.name === 'route') call.get('arguments')[2]?.remove();
        },
      });
      // Updates Babel's references, so that the TypeScript plugin removes the imports that are now unused.
      program.scope.crawl();
    },
  },
});

const TEXTS = ['Text', 'TextInput', 'Animated.Text'];

/** The name of a JSX element, such as "Animated.Text". Babel's code generator might add comments to it. */
const nameOf = ({ object, property, name }) => (object ? `${nameOf(object)}.${nameOf(property)}` : name);

/**
 * The property that is set to false on an element, if any, since React Native has no global setting for it. Texts:
 * `allowFontScaling`, since the design has no room for the system's font size. Horizontal lists: `scrollsToTop`, since
 * a tap on the iOS status bar scrolls a page to its top only if a single scroll view responds.
 */
const refusedBy = element => {
  if (TEXTS.includes(nameOf(element.node.name))) return 'allowFontScaling';
  return element.node.attributes.some(it => it.name?.name === 'horizontal') && 'scrollsToTop';
};

const refuseForAll = ({ types: t }) => ({
  visitor: {
    JSXOpeningElement(element) {
      const refused = refusedBy(element);
      if (!refused) return;
      const no = t.jsxExpressionContainer(t.booleanLiteral(false));
      element.node.attributes.unshift(t.jsxAttribute(t.jsxIdentifier(refused), no));
    },
  },
});

module.exports = api => {
  const isTest = api.env('test');
  const isDev = api.cache.using(() => process.env.EXPO_PUBLIC_DEV === '1');
  const isPhone = api.caller(caller => ['android', 'ios'].includes(caller?.platform));
  return {
    presets: ['babel-preset-expo'],
    // Turns `import()` into `require()` for Jest, which cannot load chunks.
    plugins: [isTest && '@babel/plugin-transform-dynamic-import', isPhone && refuseForAll].filter(Boolean),
    overrides:
      isTest || isDev
        ? []
        : [{ test: file => /routes\.tsx$/.test(file ?? ''), plugins: [dropRouteExamples] }],
  };
};
