/*
 * Sets up two log categories that share one folder and one level, and leaves logging untouched
 * when there is no writable path.
 */
#include "qel/base/config/GameLogs.h"

#include "engine/files/Files.h"
#include "foundation/JuxLogger.h"
#include "host/App.h"

void openGameLogs() {
  if (Files::getWritablePath().empty()) return;
  JuxLogger::Level level = app::pkgConfig()["luaDebug"].asInt() > 0 ? JuxLogger::INFO : JuxLogger::WARN;
  JuxLogger::clear();
  JuxLogger::init(Files::getWritablePath() + "logs");
  for (const char* category : {"rtpvp", "ai"})
    JuxLogger::addLogger(category, level, {{.filename = category, .fmtfunc = {}}});
  JuxLogger::enable();
}
