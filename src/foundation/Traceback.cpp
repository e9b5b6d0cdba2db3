#include "foundation/Traceback.h"

#ifdef HAS_BACKTRACE

#include <backtrace.h>
#include <dlfcn.h>
#include <errno.h>
#include <fcntl.h>
#include <link.h>
#include <sys/mman.h>
#include <unistd.h>

#include <algorithm>
#include <map>
#include <span>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "foundation/Format.h"
#include "foundation/TypeName.h"

// The start of the program in memory. The linker gives it this name.
extern "C" const char __executable_start;

namespace {

constexpr int kMostPlaces = 32;

bool gByLine = false;

// The places that an exception went through. They are kept as numbers, and turned into names only when somebody asks.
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

// Adds a line about a place. Returns true if the place is in `trycall`. The list ends there, since what called
// `trycall` had no part in the error.
bool addLine(std::string& text, const std::string& place, const char* function) {
  const std::string name = readableName(function);
  if (name.starts_with("trycall(")) return true;
  text += place + " " + name + "\n";
  return false;
}

int addSourceLine(void* text, uintptr_t, const char* file, int line, const char* function) {
  if (!file || !function) return 0;
  std::string_view path = file;
  size_t root = std::max(path.rfind("/src/") + 1, path.rfind("/tests/") + 1);
  if (path.starts_with("/usr/") || root == 0 || path.ends_with("foundation/Callback.h")) return 0;
  return addLine(*static_cast<std::string*>(text), StringFormat("{}:{}", path.substr(root), line), function);
}

void readSourceLines(std::string& text) {
  for (int i = 0; i < gLast.count; ++i)
    if (backtrace_pcinfo(
            getState(), gLast.places[i], addSourceLine, [](void*, const char*, int) {}, &text))
      return;
}

// Names the functions by the symbol table in the program's file. `addr2line -Cfipe build/bin/qel 0x1234` then finds the
// source line of "qel+0x1234".
void readFunctions(std::string& text, const char* program) {
  const auto* header = reinterpret_cast<const ElfW(Ehdr)*>(program);
  const auto* sections = reinterpret_cast<const ElfW(Shdr)*>(program + header->e_shoff);
  const auto* list = std::find_if(sections, sections + header->e_shnum,
                                  [](const ElfW(Shdr) & section) { return section.sh_type == SHT_SYMTAB; });
  if (list == sections + header->e_shnum) return;
  const auto* symbols = reinterpret_cast<const ElfW(Sym)*>(program + list->sh_offset);
  const std::span functions(symbols, list->sh_size / sizeof *symbols);
  for (int i = 0; i < gLast.count; ++i) {
    const uintptr_t place = gLast.places[i] - reinterpret_cast<uintptr_t>(&__executable_start);
    const auto function = std::ranges::find_if(
        functions, [place](const ElfW(Sym) & symbol) { return place - symbol.st_value < symbol.st_size; });
    if (function != functions.end() && addLine(text, StringFormat("{}+{:#x}", program_invocation_short_name, place),
                                               program + sections[list->sh_link].sh_offset + function->st_name))
      return;
  }
}

void readFunctions(std::string& text) {
  const int file = open("/proc/self/exe", O_RDONLY | O_CLOEXEC);
  const auto size = static_cast<size_t>(lseek(file, 0, SEEK_END));
  void* program = mmap(nullptr, size, PROT_READ, MAP_PRIVATE, file, 0);
  close(file);
  if (program == MAP_FAILED) return;
  readFunctions(text, static_cast<const char*>(program));
  munmap(program, size);
}

}  // namespace

// Replaces the library's function that the compiler calls for every `throw`. Notes the places, then calls the
// library's.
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

void describeThrowsByLine(bool byLine) { gByLine = byLine; }

std::string describeLastThrow() {
  static std::map<std::vector<uintptr_t>, std::string> known;
  const auto [text, isNew] = known.try_emplace({gLast.places, gLast.places + gLast.count});
  if (isNew) gByLine ? readSourceLines(text->second) : readFunctions(text->second);
  return text->second;
}

#else

void describeThrowsByLine(bool) {}

std::string describeLastThrow() { return {}; }

#endif
