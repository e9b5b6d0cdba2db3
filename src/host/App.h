#pragma once

#include <string>
#include <string_view>

#include "foundation/Callback.h"
#include "foundation/Value.h"
#include "host/Device.h"

// What the application tells the game.
class AppDelegate {
 public:
  virtual void appWillResignActive() {}
  virtual void appDidBecomeActive() {}
  virtual void appDidEnterBackground() {}
  virtual void appWillEnterForeground() {}
  virtual void appWillTerminate() {}
  // {`level`} from 0 to 1, {`state`} as a `NetworkState`.
  virtual void appBatteryChanged(const Value& /*notice*/) {}
  virtual void appNetworkChanged(const Value& /*notice*/) {}
  // The game's text for a key, for boxes that the application shows.
  virtual std::string resolveStringContent(std::string_view key) { return std::string(key); }

 protected:
  ~AppDelegate() = default;
};

// The versions of the game's data that the device holds; 0 or less is a development build.
class AssetsManager : public Object {
 public:
  int getCurrentVersion() const { return _current; }
  int getLatestVersion() const { return _latest; }
  // From the next start of the game on. False for a version that isn't there.
  bool switchToVersion(int version);
  void setVersions(int current, int latest);

 private:
  int _current = 1, _latest = 1;
};

// The application around the game: a phone's on a phone, this program on a desktop.
namespace app {

// Starts the game, and remembers how: `start` gets the data of a restart, at first none.
void launch(Callback<void(const std::string& data)> start, Callback<void()> end);
// Ends the game when this frame is over, and starts it anew in the same program.
void reboot(std::string_view data = {});

// Who hears of the application's life; nobody when empty.
void setDelegate(AppDelegate* delegate);
AppDelegate* getDelegate();

// The settings of this package, from assets/package.json: `luaDebug`, `showGameFPS`, `showLuaError`,
// `enableBugTracer`, `captainUrl`, `gameConfigs` (a map of switches that the game starts with) and whatever else a
// package sets. Missing ones are normal.
const Value& pkgConfig();
// For tests and for the program's own options.
void setPkgConfig(std::string_view name, Value value);

Device* getDevice();
AssetsManager* getAssetsManager();
std::string getPlatformName();

// One at a time, between frames; the game waits. Without a window it is only remembered.
void showMessageBox(std::string_view text, std::string_view title);
// In the player's browser; web addresses only.
bool openUrl(std::string_view url);

// What would have been shown or opened since the last call: a list of {`title`, `text`} and {`url`}; for tests.
Value takeShown();

}  // namespace app
