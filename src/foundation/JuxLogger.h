#pragma once

#include <source_location>
#include <string>
#include <string_view>
#include <vector>

#include "foundation/Value.h"

// The diagnostic logger for developers: writes messages by category into daily files. Writes nothing until `enable` is
// called.
namespace JuxLogger {

enum Level { OFF, DEBUG, INFO, WARN, ERROR, FATAL };

// Makes the text to log from the caller's file and line, the pattern and its values.
using FormatFunction =
    Callback<std::string(std::string_view file, int line, std::string_view text, const std::vector<Value>& values)>;

struct Output {
  // The file's name without date and ending. If it is empty, only `fmtfunc` runs, and nothing is written.
  std::string filename;
  // Makes the text to write. If empty, `format` does.
  FormatFunction fmtfunc;
};

// Sets the folder of the log files. Throws "Already initialized." if it is set already.
void init(const std::string& path);
void enable();
void disable();
// Goes back to the start: disabled, without folder and categories.
void clear();

// Adds or replaces a category, which writes messages of `level` and above. Does nothing if `level` is OFF. `logPattern`
// makes the lines from "%date", "%level" and "%message". All lines also go to the shared file "stdout". Throws if
// `init` wasn't called before.
void addLogger(const std::string& category, Level level, std::vector<Output> outputs,
               const std::string& logPattern = {});

// Replaces each "{}" by the next value, or by "nil" if there is none.
std::string format(std::string_view text, std::vector<Value> values);
bool isPriortyLower(Level a, Level b);

// A text that knows the place in the source where it was written.
struct Text {
  Text(const char* t, std::source_location w = std::source_location::current()) : text(t), where(w) {}
  std::string_view text;
  std::source_location where;
};
bool isLogging(std::string_view category, Level level);
void write(std::string_view category, Level level, const Text& text, const std::vector<Value>& values);

template <class... Args>
void log(std::string_view category, Level level, Text text, const Args&... args) {
  if (isLogging(category, level)) write(category, level, text, {Value(args)...});
}
template <class... Args>
void debug(std::string_view category, Text text, const Args&... args) {
  log(category, DEBUG, text, args...);
}
template <class... Args>
void info(std::string_view category, Text text, const Args&... args) {
  log(category, INFO, text, args...);
}
template <class... Args>
void warn(std::string_view category, Text text, const Args&... args) {
  log(category, WARN, text, args...);
}
template <class... Args>
void error(std::string_view category, Text text, const Args&... args) {
  log(category, ERROR, text, args...);
}
template <class... Args>
void fatal(std::string_view category, Text text, const Args&... args) {
  log(category, FATAL, text, args...);
}

}  // namespace JuxLogger
