/*
 * Keeps one state for the whole program: the switch, the folder, the categories and the open
 * files. `init` has to come before `addLogger`, and `enable` may come at any time. A message
 * passes `isLogging` first; `write` then makes its text for each output of the category and
 * appends it to that output's file and to the shared one.
 */
#include "foundation/JuxLogger.h"

#include <filesystem>
#include <fstream>
#include <map>
#include <memory>
#include <stdexcept>

#include "foundation/Clock.h"
#include "foundation/Log.h"
#include "foundation/TimeUtil.h"

namespace JuxLogger {

namespace {

// Indexed by `Level`, so the order must follow the enum.
constexpr const char* kLevelNames[] = {"OFF", "DEBUG", "INFO", "WARN", "ERROR", "FATAL"};
constexpr const char* kDateForm = "%Y-%m-%d %H:%M:%S";
constexpr const char* kDefaultPattern = "%date %level %message";

struct Category {
  Level level = DEBUG;
  std::vector<Output> outputs;
  std::string pattern;
};

struct State {
  bool isEnabled = false;
  std::string root;
  // `std::less<>` lets `isLogging` search by a `string_view` without making a string.
  std::map<std::string, Category, std::less<>> categories;
  // The open files by path.
  std::map<std::string, std::ofstream> files;
};

State& state() {
  static State instance;
  return instance;
}

int64_t now() { return static_cast<int64_t>(Clock::wallSeconds()); }

// Goes through the pattern once, so signs inside the message stay as they are. "%level: %message"
// gives "WARN: low hp". Unknown signs are copied letter by letter.
std::string makeLine(std::string_view pattern, Level level, const std::string& message) {
  const std::string date = TimeUtil::localDate(kDateForm, now());
  std::string line;
  while (!pattern.empty()) {
    auto take = [&](std::string_view sign, const std::string& text) {
      if (!pattern.starts_with(sign)) return false;
      line += text;
      pattern.remove_prefix(sign.size());
      return true;
    };
    if (take("%date", date) || take("%level", kLevelNames[level]) || take("%message", message)) continue;
    line += pattern.front();
    pattern.remove_prefix(1);
  }
  return line;
}

// Appends a line to the file of the day.
void writeLine(const std::string& filename, const std::string& pattern, Level level, const std::string& message) {
  // The date is part of the key, so the first line after midnight opens a new file.
  std::string path = state().root + "/" + filename + TimeUtil::localDate("%Y-%m-%d", now()) + ".log";
  std::ofstream& file = state().files[path];
  // A file that couldn't be opened stays in the map closed, so the next line tries again.
  if (!file.is_open()) {
    file.clear();
    file.open(path, std::ios::app);
    if (!file) return logWarning("file `{}' could not be opened for writing", path);
    // Marks each opening of a file without a pattern, so several runs on one day can be told
    // apart.
    if (pattern.empty())
      file << "################## " << TimeUtil::localDate(kDateForm, now()) << " ##################\n";
  }
  // `std::endl` flushes, so the line isn't lost in the buffer if the program crashes.
  file << makeLine(pattern.empty() ? kDefaultPattern : pattern, level, message) << std::endl;
}

}  // namespace

void init(const std::string& path) {
  if (!state().root.empty()) throw std::logic_error("Already initialized.");
  state().root = path;
  // A folder that can't be made shows up later, as the warning of `writeLine`.
  std::error_code ignored;
  std::filesystem::create_directories(path, ignored);
}

void enable() { state().isEnabled = true; }
void disable() { state().isEnabled = false; }
// Replacing the state also closes the files.
void clear() { state() = State(); }

void addLogger(const std::string& category, Level level, std::vector<Output> outputs, const std::string& logPattern) {
  if (state().root.empty()) throw std::logic_error("Need initialize the logRoot");
  // A category already added under this name stays as it was.
  if (level == OFF) return;
  state().categories[category] = {level, std::move(outputs), logPattern};
}

// Values are put in without being searched for "{}" themselves. `format("{} of {}", {3})` gives "3
// of nil", and surplus values are ignored.
std::string format(std::string_view text, std::vector<Value> values) {
  std::string result;
  size_t next = 0;
  for (size_t place; (place = text.find("{}")) != text.npos; ++next) {
    result += text.substr(0, place);
    result += next < values.size() && values[next] ? values[next].asText() : "nil";
    text.remove_prefix(place + 2);
  }
  return result.append(text);
}

bool isPriortyLower(Level a, Level b) { return a < b; }

bool isLogging(std::string_view category, Level level) {
  if (!state().isEnabled) return false;
  auto found = state().categories.find(category);
  return found != state().categories.end() && !isPriortyLower(level, found->second.level);
}

void write(std::string_view category, Level level, const Text& text, const std::vector<Value>& values) {
  // The category must exist, which `log` ensures by asking `isLogging` first.
  const Category& target = state().categories.find(category)->second;
  std::string_view file = text.where.file_name();
  // Without a slash, `rfind` returns `npos`, and adding 1 wraps to 0, so the name stays whole.
  file.remove_prefix(file.rfind('/') + 1);
  for (const Output& output : target.outputs) {
    auto makeText = [&] {
      return output.fmtfunc ? output.fmtfunc(file, static_cast<int>(text.where.line()), text.text, values)
                            : format(text.text, values);
    };
    // Comes before the check of the filename, since an output without one exists just to run its
    // `fmtfunc`.
    std::string message = makeText();
    if (output.filename.empty()) continue;
    writeLine(output.filename, target.pattern, level, message);
    writeLine("stdout", {}, level, makeText());
  }
}

}  // namespace JuxLogger
