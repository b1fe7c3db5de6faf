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

module.exports = api => {
  const isTest = api.env('test');
  const isDev = api.cache.using(() => process.env.EXPO_PUBLIC_DEV === '1');
  return {
    presets: ['babel-preset-expo'],
    // Jest has no bundler behind it that could load a chunk.
    plugins: isTest ? ['@babel/plugin-transform-dynamic-import'] : [],
    overrides:
      isTest || isDev
        ? []
        : [{ test: file => /routes\.tsx$/.test(file ?? ''), plugins: [dropRouteExamples] }],
  };
};
