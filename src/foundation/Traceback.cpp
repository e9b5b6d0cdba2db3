#include "foundation/Traceback.h"

#ifdef HAS_BACKTRACE

#include <backtrace.h>
#include <dlfcn.h>
#include <fcntl.h>
#include <poll.h>
#include <signal.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <map>
#include <string_view>
#include <typeinfo>
#include <utility>
#include <vector>

#include "foundation/TypeName.h"

namespace {

constexpr int kMostPlaces = 32, kLongestAnswerMs = 10000, kPatienceMs = 10000;
constexpr size_t kLongestAnswer = 1 << 16;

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

// What it reads of the program's lines is large and never given back, so a copy of this process does it. It ends when
// there were no questions for a while.
class LineReader {
 public:
  // What `readLines` says of the last throw.
  std::string ask() {
    char answer[kLongestAnswer];
    for (int i = 0; i < 2 && (_line >= 0 || start()); ++i) {
      pollfd reader{_line, POLLIN, 0};
      const bool isAsked = send(_line, &gLast, sizeof gLast, MSG_NOSIGNAL) > 0;
      const bool isSilent = isAsked && poll(&reader, 1, kLongestAnswerMs) != 1;
      const ssize_t size = isAsked && !isSilent ? recv(_line, answer, sizeof answer, 0) : 0;
      if (size > 0) return {answer, size_t(size) - 1};
      end();
      if (isSilent) break;
    }
    return {};
  }

 private:
  bool start() {
    int ends[2];
    if (socketpair(AF_UNIX, SOCK_SEQPACKET | SOCK_CLOEXEC, 0, ends) != 0) return false;
    _process = fork();
    if (_process == 0) {
      // Locks and ports stay taken for as long as anybody has them open.
      const int line = dup2(ends[1], STDERR_FILENO + 1);
      close_range(unsigned(line) + 1, ~0u, 0);
      answer(line);
    }
    close(ends[1]);
    _line = ends[0];
    return _process > 0;
  }

  void end() {
    close(std::exchange(_line, -1));
    if (_process <= 0) return;
    kill(_process, SIGKILL);
    waitpid(_process, nullptr, 0);
  }

  [[noreturn]] static void answer(int line) {
    pollfd asker{line, POLLIN, 0};
    while (poll(&asker, 1, kPatienceMs) == 1 && recv(line, &gLast, sizeof gLast, 0) > 0) {
      std::string text = readLines();
      text.resize(std::min(text.size(), kLongestAnswer - 1));
      send(line, text.c_str(), text.size() + 1, MSG_NOSIGNAL);
    }
    _exit(0);
  }

  int _line = -1;
  pid_t _process = 0;
};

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
  static LineReader reader;
  static std::map<std::vector<uintptr_t>, std::string> known;
  const auto [text, isNew] = known.try_emplace({gLast.places, gLast.places + gLast.count});
  if (isNew) text->second = reader.ask();
  return text->second;
}

#else

std::string describeLastThrow() { return {}; }

#endif
