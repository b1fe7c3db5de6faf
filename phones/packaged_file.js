// Here a packaged file is known by its path, so that it can really be read.
module.exports = { process: (_source, path) => ({ code: `module.exports = ${JSON.stringify(path)};` }) };
