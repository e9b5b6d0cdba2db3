#pragma once

#include <string>
#include <string_view>

// Returns the path of a file or folder that comes with the program. It lies beside the program, wherever that was
// started from.
std::string findProgramData(std::string_view name);

// Returns the folder with this person's settings, downloads and saves.
std::string findSaveFolder();
