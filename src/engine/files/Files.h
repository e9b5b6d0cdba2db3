#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

// Files by their asked-for name: the player's writable folder first (patches, downloads), then the
// packaged assets. "asset/ui/x.png" is assets/ui/x.png.
//
// Names are relative; absolute ones are read as they are and written only below the writable folder.
namespace Files {

// Set once by the program: where the packaged assets lie, and where the game may write (made when it
// is missing). Without them assets are read from "assets", and nothing can be written.
void setRoots(std::string_view assets, std::string_view writable);
std::string getWritablePath();  // ends with "/"; empty when nothing can be written

// Files and folders that begin with "lang_" may have a copy for a language, with its prefix in front: for
// "ja_", "asset/lang_book/a.png" finds "asset/ja_lang_book/a.png" if that exists.
void setLanguagePrefix(std::string_view prefix);
const std::string& getLanguagePrefix();

// The place on disk; empty when there is no such file.
std::string find(std::string_view name);
bool exists(std::string_view name);
std::optional<std::string> readText(std::string_view name);

// The place on disk under which the writable folder keeps the name; empty when it would lead out.
std::string placeToWrite(std::string_view name);
// The same, with the folders on the way made; for libraries that write by themselves.
std::string prepareToWrite(std::string_view name);
// Into the writable folder, with the folders on the way: written to a temporary name first and then
// renamed. Each gives false when it can't be done, and the log says why.
bool write(std::string_view name, std::string_view content);
bool append(std::string_view name, std::string_view content);
bool remove(std::string_view name);
bool makeFolder(std::string_view name);
bool removeFolder(std::string_view name);

bool folderExists(std::string_view name);
// The names in a folder, sorted, from both places.
std::vector<std::string> list(std::string_view folder);
// A file and those that features add to it, theirs first: "art/standins.shop.csv", "art/standins.csv".
std::vector<std::string> listWithAdditions(std::string_view name);

}  // namespace Files
