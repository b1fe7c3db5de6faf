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

/** By the nodes: as code, the name would have the comment beside it too. */
const nameOf = ({ object, property, name }) => (object ? `${nameOf(object)}.${nameOf(property)}` : name);

/**
 * What every text and every strip says, since React Native has no switch for the whole app. The design has no room for
 * the system's enlargement of texts. A tap on an iPhone's clock scrolls the page to its top, but only where no strip
 * wants it too.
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
    // Jest has no bundler behind it that could load a chunk.
    plugins: [isTest && '@babel/plugin-transform-dynamic-import', isPhone && refuseForAll].filter(Boolean),
    overrides:
      isTest || isDev
        ? []
        : [{ test: file => /routes\.tsx$/.test(file ?? ''), plugins: [dropRouteExamples] }],
  };
};
