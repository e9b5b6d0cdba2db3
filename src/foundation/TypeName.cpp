/*
 * Demangles the compiler's names; what can't be demangled stays as it is.
 */
#include "foundation/TypeName.h"

#include <cxxabi.h>

#include <cstdlib>

std::string readableName(const std::type_info& type) { return readableName(type.name()); }

std::string readableName(const char* mangled) {
  int status = 0;
  char* readable = abi::__cxa_demangle(mangled, nullptr, nullptr, &status);
  std::string name = readable ? readable : mangled;
  // The demangler's buffer comes from malloc; `free` accepts null.
  std::free(readable);
  return name;
}
