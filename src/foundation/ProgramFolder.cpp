#include "foundation/ProgramFolder.h"

#include <cstdlib>
#include <filesystem>

namespace fs = std::filesystem;

std::string findProgramData(std::string_view name) {
  static const fs::path folder = fs::read_symlink("/proc/self/exe").parent_path();
  // If the build has only linked the file, this is the path of the original, so that messages name the file that people
  // edit.
  std::error_code ignored;
  const fs::path place = folder / name, edited = fs::canonical(place, ignored);
  return (edited.empty() ? place : edited).string();
}

std::string findSaveFolder() {
  if (const char* data = std::getenv("XDG_DATA_HOME"); data && *data) return std::string(data) + "/qel";
  const char* home = std::getenv("HOME");
  return home && *home ? std::string(home) + "/.local/share/qel" : (fs::temp_directory_path() / "qel").string();
}
