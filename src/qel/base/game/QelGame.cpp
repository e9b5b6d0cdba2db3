/*
 * Runs one game from `startup` to `shutdown`. Startup builds the injector and the context, maps
 * them and the game itself for injection, hooks up the application, error and key handlers, and
 * starts the context last. While the game runs, application callbacks and keys become events that
 * go through `dispatch` to the context. Shutdown unhooks the handlers before it tears down context
 * and injector, after which `dispatch` returns false.
 */
#include "qel/base/game/QelGame.h"

#include <stdexcept>

#include "engine/stage/Aim.h"
#include "engine/stage/Stage.h"
#include "foundation/EventDispatcher.h"
#include "foundation/Log.h"
#include "qel/base/config/GameConfigs.h"
#include "qel/base/game/ErrorReports.h"
#include "qel/base/game/GameEvents.h"
#include "qel/base/game/QelGameContext.h"
#include "qel/base/systems/StatisticSystem.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/utils/qelAudio.h"
#include "vosk/ModuleRecord.h"

namespace {

using StatisticSystem::LogType;

QelGame* gRunning = nullptr;

}  // namespace

QelGame::QelGame(const ModuleRecord* const* modules) : _modules(modules) {}
QelGame::~QelGame() = default;

QelGame* QelGame::getInstance() {
  if (!gRunning) throw std::logic_error("FATAL ERROR: Game is not running!");
  return gRunning;
}

void QelGame::startup() {
  // Set before anything is built, so that code called from here on can already use `getInstance`.
  gRunning = this;
  GameConfigs::clear();
  for (const auto& [name, value] : app::pkgConfig()["gameConfigs"].entries()) GameConfigs::set(name, value);
  _injector = make<Injector>();
  _context = make<QelGameContext>(_injector.get(), make<EventDispatcher>().get());
  _context->initModuleConfigs(_modules);
  _injector->injectInto(_context.get());
  _injector->mapValue("GameInjector", _injector);
  _injector->mapValue("GameInstance", Ref<Object>(this));
  _injector->mapValue("GameContext", _context);

  app::setDelegate(this);
  sendErrorsToHost();
  Stage::setKeyHandler([this](int keyCode, bool isPressed) {
    // Space and Enter do what a tap anywhere does. Like a tap, they are ignored while the player can't have seen a new
    // screen yet.
    const bool isTap = isPressed && (keyCode == kKeySpace || keyCode == kKeyEnter);
    // Only the press is dropped: `isTap` is false for a release, so listeners can get a release
    // without its press.
    if (isTap && !Aim::isTrue({Stage::getWindowSize().width / 2, 0})) return;
    dispatch(Event(isPressed ? EVT_KEY_BOARD_PRESSED : EVT_KEY_BOARD_RELEASED, Value::map({{"keyCode", keyCode}})));
  });
  logInfo("Game is running...");
  // Comes last because it dispatches the start-up event, whose listeners may need the mapped
  // values and the handlers above.
  _context->startup();
}

void QelGame::shutdown() {
  // A second call ends here, for instance when `onDispose` follows an explicit shutdown.
  if (!_context) return;
  // The injector holds a reference to this game as "GameInstance". Without this extra one, giving
  // that up could destroy the game halfway through the method.
  Ref<QelGame> keep(this);
  Stage::setKeyHandler({});
  setTrapHandler({});
  if (app::getDelegate() == this) app::setDelegate(nullptr);
  // Must run before the injector is disposed of, since listeners to the shutdown event may still
  // use it.
  _context->shutdown();
  qelAudio::stopAll();
  _injector->dispose();
  _context->dispose();
  _context = nullptr;
  _injector = nullptr;
  // If another game has started meanwhile, its pointer must stay.
  if (gRunning == this) gRunning = nullptr;
}

bool QelGame::dispatch(const Event& event) { return _context && _context->dispatch(event); }

void QelGame::openView(std::string_view viewName, const Value& data, PopupDelegate delegate) {
  // Null for an unknown name, which then goes out as a request for a full screen.
  const ModuleRecord::View* view = _context->findView(viewName);
  if (view && view->isPopup)
    dispatch(PopupEvent(viewName, data, std::move(delegate)));
  else
    dispatch(ViewEvent(EVT_PUSH_VIEW, viewName, {}, data));
}

void QelGame::switchToScene(std::string_view sceneName, const Value& options, const Value& data) {
  dispatch(SceneEvent(EVT_SWITCH_SCENE, sceneName, options, data));
}

void QelGame::tellLife(std::string_view what, EventType event) {
  logInfo("{}", what);
  dispatch(Event(event));
}

void QelGame::appWillResignActive() {
  tellLife("appWillResignActive", EVT_RESIGN_ACTIVE);
  for (LogType type : {LogType::kViewStay, LogType::kUpdate, LogType::kClient}) StatisticSystem::uploadLogs(type);
}

void QelGame::appDidBecomeActive() {
  tellLife("appDidBecomeActive", EVT_BECOME_ACTIVE);
  for (LogType type : {LogType::kUpdate, LogType::kClient}) StatisticSystem::uploadLogs(type);
}

void QelGame::appDidEnterBackground() { tellLife("appDidEnterBackground", EVT_ENTER_BACKGROUND); }
void QelGame::appWillEnterForeground() { tellLife("appWillEnterForeground", EVT_ENTER_FOREGROUND); }
void QelGame::appWillTerminate() { tellLife("appWillTerminate", EVT_WILL_TERMINATE); }
void QelGame::appBatteryChanged(const Value& notice) { dispatch(Event(EVT_BATTERY_CHANGE, notice)); }
void QelGame::appNetworkChanged(const Value& notice) { dispatch(Event(EVT_NET_REACHABILITY_CHANGE, notice)); }
std::string QelGame::resolveStringContent(std::string_view key) { return Strings::get(key); }
