#pragma once

#include <string>
#include <string_view>

#include "foundation/Callback.h"
#include "foundation/Value.h"
#include "host/Device.h"

// What the application tells the game. Derive from it and pass it to `app::setDelegate`.
class AppDelegate {
 public:
  virtual void appWillResignActive() {}
  virtual void appDidBecomeActive() {}
  virtual void appDidEnterBackground() {}
  virtual void appWillEnterForeground() {}
  virtual void appWillTerminate() {}
  // `notice` holds the "level", from 0 to 1.
  virtual void appBatteryChanged(const Value& /*notice*/) {}
  // `notice` holds the "state", a `NetworkState`.
  virtual void appNetworkChanged(const Value& /*notice*/) {}
  // Returns the game's text for a key. On a phone, the application's own message boxes ask for it; a desktop has none.
  virtual std::string resolveStringContent(std::string_view key) { return std::string(key); }

 protected:
  ~AppDelegate() = default;
};

// The versions of the game's data on this device. A version of 0 or less is a development build.
class AssetsManager : public Object {
 public:
  int getCurrentVersion() const { return _current; }
  int getLatestVersion() const { return _latest; }
  // Chooses the version that the game's next start uses. Returns false if the device doesn't hold that version.
  bool switchToVersion(int version);
  void setVersions(int current, int latest);

 private:
  int _current = 1, _latest = 1;
};

// The application around the game. On a phone it is the phone's app, on a desktop this program.
namespace app {

// Starts the game, and keeps both functions for a restart. `start` gets the data that was passed to `reboot`, "" the
// first time.
void launch(Callback<void(const std::string& data)> start, Callback<void()> end);
// Ends the game at the end of the next frame and starts it anew in the same program.
void reboot(std::string_view data = {});

// Sets who is told when the application pauses, returns, or ends. Null: nobody.
void setDelegate(AppDelegate* delegate);
AppDelegate* getDelegate();

// Returns the settings of this package from assets/package.json, such as `luaDebug`, `showGameFPS`, `showLuaError`,
// `enableBugTracer`, `captainUrl` (the server's address) and `gameConfigs` (a map of switches that the game starts
// with). All of them may be missing.
const Value& pkgConfig();
// Changes a setting until the program ends, for tests and for the program's own options.
void setPkgConfig(std::string_view name, Value value);

Device* getDevice();
AssetsManager* getAssetsManager();
std::string getPlatformName();

// Shows the system's message box between two frames. The game waits until it is closed. Without a window, the box is
// only noted for `takeShown`.
void showMessageBox(std::string_view text, std::string_view title);
// Opens a web address in the player's browser. Returns false if it isn't a web address or can't be opened.
bool openUrl(std::string_view url);

// For tests: returns what was shown or opened since the last call, each a map with "title" and "text", or with "url".
Value takeShown();

}  // namespace app
