#include "foundation/ErrorTrap.h"

#include <exception>
#include <unordered_map>

#include "foundation/Clock.h"
#include "foundation/Log.h"
#include "foundation/Traceback.h"

namespace {

constexpr int64_t kQuietMs = 60000;

Callback<void(const TrappedError&)>& handler() {
  static Callback<void(const TrappedError&)> instance;
  return instance;
}

std::unordered_map<std::string, int64_t> gLastToldMs;

// Returns false if the same error was reported within the last minute, as happens when it comes back every frame.
bool isNews(const std::string& error) {
  auto [last, isNew] = gLastToldMs.try_emplace(error, Clock::nowMs());
  if (!isNew && Clock::nowMs() - last->second < kQuietMs) return false;
  last->second = Clock::nowMs();
  return true;
}

void report(const std::string& description) {
  std::string traceback = describeLastThrow();
  // The trace begins with the place of the error, such as "src/qel/x/Y.cpp:12".
  std::string place = traceback.substr(0, traceback.find(' '));
  std::string message = place.empty() ? description : place + ": " + description;
  if (!isNews(message)) return;
  logError(
      "-----------------------TRACKBACK-----------------------\n{}\n{}"
      "-----------------------TRACKBACK-----------------------",
      message, traceback);
  if (handler()) handler()({message, description, traceback});
}

}  // namespace

void setTrapHandler(Callback<void(const TrappedError&)> newHandler) {
  handler() = std::move(newHandler);
  gLastToldMs.clear();
}

bool trycall(const Callback<void()>& function) {
  try {
    function();
    return true;
  } catch (const std::exception& error) {
    report(error.what());
  } catch (...) {
    report("unknown error");
  }
  return false;
}
