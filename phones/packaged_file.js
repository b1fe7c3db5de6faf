// A Jest transformer: importing a packaged file returns its path, so that the test can read the file.
module.exports = { process: (_source, path) => ({ code: `module.exports = ${JSON.stringify(path)};` }) };
