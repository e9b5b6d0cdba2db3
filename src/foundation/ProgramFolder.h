#pragma once

#include <string>
#include <string_view>

// Where a file or folder that comes with the running program lies: beside the program, from wherever it was started.
std::string findProgramData(std::string_view name);

// Where this person's settings, downloads and saves lie.
std::string findSaveFolder();
