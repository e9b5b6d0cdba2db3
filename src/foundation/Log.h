#pragma once

#include "foundation/Format.h"

enum class LogLevel { kInfo, kWarning, kError };

// One console line, tagged "[info]", "[warning]" or "[error]".
void writeLog(LogLevel level, std::string_view line);
// Takes the lines instead of the console (tests); an empty one gives them back to it.
void setLogSink(Callback<void(LogLevel, std::string_view)> sink);
// Hears of every error, whoever takes the lines.
void setErrorWatcher(void (*watcher)(std::string_view line));

// What a person can act on: what, where, what now. `logWarning("{}:{}: unknown node kind \"{}\"", file, line, kind)`
template <class... Args>
void logInfo(FormatPattern<Args...> text, const Args&... args) {
  writeLog(LogLevel::kInfo, StringFormat(text, args...));
}
template <class... Args>
void logWarning(FormatPattern<Args...> text, const Args&... args) {
  writeLog(LogLevel::kWarning, StringFormat(text, args...));
}
template <class... Args>
void logError(FormatPattern<Args...> text, const Args&... args) {
  writeLog(LogLevel::kError, StringFormat(text, args...));
}
