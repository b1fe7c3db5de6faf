/** Removes the `{ example }` argument of each `route(…)`, which release builds do not need, and its unused imports. */
const dropRouteExamples = () => ({
  visitor: {
    Program(program) {
      program.traverse({
        CallExpression(call) {
          if (call.node.callee.name === 'route') call.get('arguments')[2]?.remove();
        },
      });
      // Updates the references: the TypeScript plugin then removes the imports that nothing uses.
      program.scope.crawl();
    },
  },
});

const TEXTS = ['Text', 'TextInput', 'Animated.Text'];

/** Built from the AST nodes: the generated code of a name may include a comment. */
const nameOf = ({ object, property, name }) => (object ? `${nameOf(object)}.${nameOf(property)}` : name);

/**
 * The property that is set to false on every text and every horizontal list, since React Native has no global setting.
 * Texts ignore the system's font size, for which the design has no room. A tap on the iOS status bar scrolls a page to
 * its top only if a single scroll view responds, so horizontal lists do not.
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
    // Jest has no bundler that could load a chunk.
    plugins: [isTest && '@babel/plugin-transform-dynamic-import', isPhone && refuseForAll].filter(Boolean),
    overrides:
      isTest || isDev
        ? []
        : [{ test: file => /routes\.tsx$/.test(file ?? ''), plugins: [dropRouteExamples] }],
  };
};
