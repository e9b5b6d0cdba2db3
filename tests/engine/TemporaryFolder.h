#pragma once

#include <unistd.h>

#include <filesystem>
#include <string>

#include "engine/files/Files.h"
#include "engine/files/UserDefaults.h"

// A fresh writable folder for one test, and the packaged assets beside it.
class TemporaryFolder {
 public:
  explicit TemporaryFolder(const std::string& assets = "assets")
      : _path(std::filesystem::temp_directory_path() / ("game_test_" + std::to_string(getpid()))) {
    std::filesystem::remove_all(_path);
    Files::setRoots(assets, _path.string());
    UserDefaults::reload();
  }
  ~TemporaryFolder() {
    std::filesystem::remove_all(_path);
    Files::setRoots("assets", "");
    UserDefaults::reload();
  }
  TemporaryFolder(const TemporaryFolder&) = delete;

  std::string path(const std::string& name = {}) const { return (_path / name).string(); }

 private:
  std::filesystem::path _path;
};
