/** Takes the `{ example }` out of each `route(…)`, and with it the imports that only examples need. */
const dropRouteExamples = () => ({
  visitor: {
    Program(program) {
      program.traverse({
        CallExpression(call) {
          if (call.node.callee.name === 'route') call.get('arguments')[2]?.remove();
        },
      });
      // Types are stripped next, and with them the imports that nothing refers to any more.
      program.scope.crawl();
    },
  },
});

const TEXTS = ['Text', 'TextInput', 'Animated.Text'];

/** The design has no room for the system's enlargement of texts, and React Native has no switch for the whole app. */
const fixFontScale = ({ types: t }) => ({
  visitor: {
    JSXOpeningElement(element) {
      if (!TEXTS.includes(String(element.get('name')))) return;
      const no = t.jsxExpressionContainer(t.booleanLiteral(false));
      element.node.attributes.unshift(t.jsxAttribute(t.jsxIdentifier('allowFontScaling'), no));
    },
  },
});

module.exports = api => {
  const isTest = api.env('test');
  const isDev = api.cache.using(() => process.env.EXPO_PUBLIC_DEV === '1');
  const isPhone = api.caller(caller => ['android', 'ios'].includes(caller?.platform));
  return {
    presets: ['babel-preset-expo'],
    // Jest has no bundler behind it that could load a chunk.
    plugins: [isTest && '@babel/plugin-transform-dynamic-import', isPhone && fixFontScale].filter(Boolean),
    overrides:
      isTest || isDev
        ? []
        : [{ test: file => /routes\.tsx$/.test(file ?? ''), plugins: [dropRouteExamples] }],
  };
};
