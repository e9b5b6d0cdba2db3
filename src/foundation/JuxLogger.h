#pragma once

#include <source_location>
#include <string>
#include <string_view>
#include <vector>

#include "foundation/Value.h"

// The diagnostic logger for developers: messages by category into daily files. Writes nothing until
// it is enabled.
namespace JuxLogger {

enum Level { OFF, DEBUG, INFO, WARN, ERROR, FATAL };

// Makes the text to log from the caller's file and line, the pattern and its values.
using FormatFunction =
    Callback<std::string(std::string_view file, int line, std::string_view text, const std::vector<Value>& values)>;

struct Output {
  // Base name of the file; an output without one only runs its function.
  std::string filename;
  // Empty: the pattern with its values filled in.
  FormatFunction fmtfunc;
};

// The folder of the files. Throws "Already initialized." the second time.
void init(const std::string& path);
void enable();
void disable();
// Back to the start: disabled, no root, no categories.
void clear();

// Registers or replaces a category. `logPattern` makes the lines of its own files from "%date", "%level"
// and "%message"; what goes there also goes to the shared file "stdout".
void addLogger(const std::string& category, Level level, std::vector<Output> outputs,
               const std::string& logPattern = {});

// Each "{}" replaced by the next value, "nil" where there is none.
std::string format(std::string_view text, std::vector<Value> values);
bool isPriortyLower(Level a, Level b);

// A pattern that knows where it was written.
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
