#include "foundation/ProgramFolder.h"

#include <filesystem>

namespace fs = std::filesystem;

std::string findProgramData(std::string_view name) {
  static const fs::path folder = fs::read_symlink("/proc/self/exe").parent_path();
  // Messages about a file name the one that people edit, also when the build has only linked it.
  std::error_code ignored;
  const fs::path place = folder / name, edited = fs::canonical(place, ignored);
  return (edited.empty() ? place : edited).string();
}
