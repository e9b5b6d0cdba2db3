#include "foundation/Traceback.h"

#ifdef HAS_BACKTRACE

#include <backtrace.h>
#include <dlfcn.h>

#include <algorithm>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "foundation/TypeName.h"

namespace {

constexpr int kMostPlaces = 32;

// Only numbers are kept when something throws; they become names when somebody asks.
struct Throw {
  uintptr_t places[kMostPlaces];
  int count = 0;
};
thread_local Throw gLast;

backtrace_state* getState() {
  static backtrace_state* state = backtrace_create_state(
      nullptr, 1, [](void*, const char*, int) {}, nullptr);
  return state;
}

int keepPlace(void*, uintptr_t place) {
  if (gLast.count == kMostPlaces) return 1;
  gLast.places[gLast.count++] = place;
  return 0;
}

int addLine(void* lines, uintptr_t, const char* file, int line, const char* function) {
  if (!file || !function) return 0;
  std::string_view path = file;
  size_t root = std::max(path.rfind("/src/") + 1, path.rfind("/tests/") + 1);
  if (path.starts_with("/usr/") || root == 0) return 0;
  std::string name = readableName(function);
  if (name.starts_with("trycall(")) return 1;
  if (path.find("foundation/Callback.h") != std::string_view::npos) return 0;
  static_cast<std::vector<std::string>*>(lines)->push_back(std::string(path.substr(root)) + ":" + std::to_string(line) +
                                                           " " + name);
  return 0;
}

}  // namespace

// The compiler calls this for every `throw`; the real one follows.
extern "C" void noteThrow(void*, std::type_info*, void (*)(void*)) __asm__("__cxa_throw");

void noteThrow(void* exception, std::type_info* type, void (*destroy)(void*)) {
  using RealThrow = void (*)(void*, std::type_info*, void (*)(void*));
  static const RealThrow realThrow = reinterpret_cast<RealThrow>(dlsym(RTLD_NEXT, "__cxa_throw"));
  gLast.count = 0;
  backtrace_simple(
      getState(), 1, keepPlace, [](void*, const char*, int) {}, nullptr);
  realThrow(exception, type, destroy);
  __builtin_unreachable();
}

std::string describeLastThrow() {
  std::vector<std::string> lines;
  for (int i = 0; i < gLast.count; ++i)
    if (backtrace_pcinfo(
            getState(), gLast.places[i], addLine, [](void*, const char*, int) {}, &lines))
      break;
  std::string text;
  for (const std::string& line : lines) text += line + "\n";
  return text;
}

#else

std::string describeLastThrow() { return {}; }

#endif
