const NativeEnvironment = require('jest-expo/src/preset/nativeEnvironment');

/** A device in the zone that the test file names in its first comment, as `@device-zone America/New_York`. */
module.exports = class DeviceZoneEnvironment extends NativeEnvironment {
  constructor(config, context) {
    const before = process.env.TZ;
    process.env.TZ = context.docblockPragmas['device-zone'];
    super(config, context);
    this.restoreZone = () => {
      if (before === undefined) delete process.env.TZ;
      else process.env.TZ = before;
    };
  }

  async teardown() {
    this.restoreZone();
    await super.teardown();
  }
};
