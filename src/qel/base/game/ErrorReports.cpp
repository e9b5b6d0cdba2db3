/*
 * Postpones each trapped error to the next run of the timers, where `send` shows and reports it as
 * the package's settings ask.
 */
#include "qel/base/game/ErrorReports.h"

#include "engine/stage/Scheduler.h"
#include "foundation/Format.h"
#include "host/App.h"
#include "host/Reports.h"

namespace {

void send(const TrappedError& error) {
  const Value& config = app::pkgConfig();
  if (config["luaDebug"].isOn() || config["showLuaError"].asInt() == 1)
    app::showMessageBox(error.message + "\n" + error.traceback, "LUA_ERROR");
  if (!config["enableBugTracer"].asFlag(true)) return;
  int version = app::getAssetsManager()->getCurrentVersion();
  // The line begins with "[12]" for version 12, and with "[dev]" for 0 or less.
  std::string line = StringFormat("[{}] LUA ERROR: {}", version > 0 ? Value(version) : Value("dev"), error.description);
  juxBugTracer::reportLuaError(line, error.message, error.traceback);
}

}  // namespace

void sendErrorsToHost() {
  // The inner lambda copies `error`, since the reference need not outlive the handler.
  setTrapHandler([](const TrappedError& error) { delayCallByTime(0, [error] { send(error); }); });
}
