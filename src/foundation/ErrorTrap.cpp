#include "foundation/ErrorTrap.h"

#include <exception>

#include "foundation/Log.h"

namespace {

Callback<void(const TrappedError&)>& handler() {
  static Callback<void(const TrappedError&)> instance;
  return instance;
}

void report(const std::string& message) {
  logError("-----------------------TRACKBACK-----------------------");
  logError("{}", message);
  logError("-----------------------TRACKBACK-----------------------");
  if (handler()) handler()({message, {}});
}

}  // namespace

void setTrapHandler(Callback<void(const TrappedError&)> newHandler) { handler() = std::move(newHandler); }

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
