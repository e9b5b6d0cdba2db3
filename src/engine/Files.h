#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

// Files by their asked-for name: the player's writable folder first (patches, downloads), then the
// packaged assets. "asset/ui/x.png" is assets/ui/x.png.
namespace Files {

// Set once by the program: where the packaged assets lie, and where the game may write.
void setRoots(std::string_view assets, std::string_view writable);
std::string getWritablePath();  // ends with "/"

// The place on disk; empty when there is no such file.
std::string find(std::string_view name);
bool exists(std::string_view name);
std::optional<std::string> readText(std::string_view name);
// Into the writable folder: written to a temporary name first and then renamed. False (and a log line)
// when it can't be written, or when the name leads out of the folder.
bool write(std::string_view name, std::string_view content);
bool remove(std::string_view name);
bool makeFolder(std::string_view name);
bool removeFolder(std::string_view name);
std::vector<std::string> list(std::string_view folder);

}  // namespace Files
