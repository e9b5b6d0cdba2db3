#pragma once

#include <string_view>

#include "foundation/DisposableObject.h"
#include "foundation/EventType.h"
#include "foundation/Value.h"
#include "host/App.h"
#include "vosk/PopupDelegate.h"

class Event;
class Injector;
class QelGameContext;
struct ModuleRecord;

// The running game. Everything in it is reached through its injector and its context. What the application reports,
// such as going to the background, it dispatches as events.
class QelGame : public DisposableObject, public AppDelegate {
 public:
  // `modules` are all modules of the program, ending with nullptr.
  explicit QelGame(const ModuleRecord* const* modules);
  ~QelGame() override;

  // Throws if no game is running.
  static QelGame* getInstance();

  void startup();
  // Call it once the last scene has left the stage, since screens need the game until then.
  void shutdown();

  Injector* getInjector() const { return _injector.get(); }
  QelGameContext* getContext() const { return _context.get(); }
  // Dispatches the event on the shared dispatcher. Returns true if anybody listened to it.
  bool dispatch(const Event& event);
  // Opens a registered view: over the current screen if it is a popup, else as a full screen.
  void openView(std::string_view viewName, const Value& data = {}, PopupDelegate delegate = {});
  void switchToScene(std::string_view sceneName, const Value& options = {}, const Value& data = {});

  void appWillResignActive() override;
  void appDidBecomeActive() override;
  void appDidEnterBackground() override;
  void appWillEnterForeground() override;
  void appWillTerminate() override;
  void appBatteryChanged(const Value& notice) override;
  void appNetworkChanged(const Value& notice) override;
  std::string resolveStringContent(std::string_view key) override;

 protected:
  void onDispose() override { shutdown(); }

 private:
  void tellLife(std::string_view what, EventType event);

  const ModuleRecord* const* _modules;
  Ref<Injector> _injector;
  Ref<QelGameContext> _context;
};
