/*
 * Tells the watcher of errors first, then hands the line to the sink or, without one, to stderr.
 */
#include "foundation/Log.h"

#include <cstdio>

namespace {

Callback<void(LogLevel, std::string_view)>& sink() {
  static Callback<void(LogLevel, std::string_view)> instance;
  return instance;
}

void (*gErrorWatcher)(std::string_view) = nullptr;

// Indexed by `LogLevel`, so keep the order of the enum.
constexpr const char* kTags[] = {"[info]", "[warning]", "[error]"};

}  // namespace

void setLogSink(Callback<void(LogLevel, std::string_view)> newSink) { sink() = std::move(newSink); }

void setErrorWatcher(void (*watcher)(std::string_view)) { gErrorWatcher = watcher; }

void writeLog(LogLevel level, std::string_view line) {
  if (level == LogLevel::kError && gErrorWatcher) gErrorWatcher(line);
  if (sink()) return sink()(level, line);
  // A `string_view` needn't end in a zero, hence the explicit length.
  std::fprintf(stderr, "%s %.*s\n", kTags[static_cast<int>(level)], static_cast<int>(line.size()), line.data());
}
