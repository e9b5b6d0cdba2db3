#include "foundation/Traceback.h"

#ifdef HAS_BACKTRACE

#include <backtrace.h>
#include <dlfcn.h>
#include <fcntl.h>
#include <poll.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <map>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "foundation/TypeName.h"

namespace {

constexpr int kMostPlaces = 32, kLongestAnswerMs = 3000;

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

std::string readLines() {
  std::vector<std::string> lines;
  for (int i = 0; i < gLast.count; ++i)
    if (backtrace_pcinfo(
            getState(), gLast.places[i], addLine, [](void*, const char*, int) {}, &lines))
      break;
  std::string text;
  for (const std::string& line : lines) text += line + "\n";
  return text;
}

// What a copy of this process answers. It has only this thread, so it may hang for a lock of another one.
std::string askChild(std::string (*answer)()) {
  int ends[2];
  if (pipe2(ends, O_CLOEXEC) != 0) return {};
  const pid_t child = fork();
  if (child == 0) {
    const std::string text = answer();
    _exit(::write(ends[1], text.data(), text.size()) < 0);
  }
  close(ends[1]);
  std::string text;
  char part[4096];
  pollfd reader{ends[0], POLLIN, 0};
  while (child > 0 && poll(&reader, 1, kLongestAnswerMs) == 1) {
    const ssize_t size = ::read(ends[0], part, sizeof part);
    if (size <= 0) break;
    text.append(part, size_t(size));
  }
  close(ends[0]);
  if (child > 0) {
    kill(child, SIGKILL);
    waitpid(child, nullptr, 0);
  }
  return text;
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

// What it reads of the program's lines is large and never given back, so a child process does it.
std::string describeLastThrow() {
  static std::map<std::vector<uintptr_t>, std::string> known;
  const auto [text, isNew] = known.try_emplace({gLast.places, gLast.places + gLast.count});
  if (isNew) text->second = askChild(readLines);
  return text->second;
}

#else

std::string describeLastThrow() { return {}; }

#endif
