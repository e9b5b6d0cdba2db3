#pragma once

#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <sstream>

#include "foundation/ProgramFolder.h"

// Runs programs as a person would start them.
class ProgramTest : public testing::Test {
 protected:
  ProgramTest() { std::filesystem::create_directories(folder); }
  ~ProgramTest() override { std::filesystem::remove_all(folder); }

  // Runs a shell script in the test's own folder, which also holds the player's data. Its programs hear a SIGHUP even
  // if the test was started with `nohup`. Returns the exit status.
  int run(const std::string& script) const {
    std::ofstream(folder / "script") << "export XDG_DATA_HOME=$PWD SDL_AUDIODRIVER=dummy\n" << script;
    return WEXITSTATUS(
        std::system(("cd " + folder.string() + " && env --default-signal=HUP sh script >output 2>&1").c_str()));
  }
  std::string read(const char* file) const {
    std::stringstream text;
    text << std::ifstream(folder / file).rdbuf();
    return text.str();
  }

  const std::filesystem::path folder =
      std::filesystem::temp_directory_path() / ("program_test_" + std::to_string(getpid()));
  const std::string game = findProgramData("qel");
};
