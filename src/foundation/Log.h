#pragma once

#include "foundation/Format.h"

enum class LogLevel { kInfo, kWarning, kError };

// Writes a line to the console, with "[info]", "[warning]" or "[error]" before it.
void writeLog(LogLevel level, std::string_view line);
// Sets a function that gets the lines instead of the console, such as a test's. An empty one gives them back to the
// console.
void setLogSink(Callback<void(LogLevel, std::string_view)> sink);
// Sets a function that is told of every error, also if a log sink gets the lines.
void setErrorWatcher(void (*watcher)(std::string_view line));

// Log only what a person can act on, and say what is wrong, where, and what to do:
//
//   logWarning("{}:{}: unknown node kind \"{}\"", file, line, kind)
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
