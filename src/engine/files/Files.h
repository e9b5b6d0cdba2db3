#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

// Finds files by the name that the game asks for. The writable folder with its patches and downloads is searched first,
// then the packaged assets: "asset/ui/x.png" is assets/ui/x.png.
//
// Names are relative. Absolute ones are read as they are, and written only below the writable folder.
namespace Files {

// Sets where the packaged assets lie and where the game may write; the latter folder is created if it is missing.
// Before this call, assets are read from "assets" and nothing can be written.
void setRoots(std::string_view assets, std::string_view writable);
std::string getWritablePath();  // ends with "/"; empty if nothing can be written

// Sets the prefix of the language. Files and folders whose name begins with "lang_" may have a copy for a language,
// with its prefix in front: with "ja_", "asset/lang_book/a.png" finds "asset/ja_lang_book/a.png" if that exists.
void setLanguagePrefix(std::string_view prefix);
const std::string& getLanguagePrefix();

// Returns the file's path on disk, or an empty string if there is no such file.
std::string find(std::string_view name);
bool exists(std::string_view name);
// Returns std::nullopt if there is no such file or it can't be read.
std::optional<std::string> readText(std::string_view name);

// Returns the path on disk that the name has in the writable folder. Empty if the name leads out of that folder or
// nothing can be written.
std::string placeToWrite(std::string_view name);
// Like `placeToWrite`, but also creates the folders on the way, and logs the reason if it returns an empty string. For
// libraries that write files themselves.
std::string prepareToWrite(std::string_view name);
// `write` and the next four functions change the writable folder only, and return false if they can't. `write`,
// `append` and `makeFolder` create the folders on the way and log why they failed. `write` replaces the old file only
// when the new one is complete.
bool write(std::string_view name, std::string_view content);
bool append(std::string_view name, std::string_view content);
bool remove(std::string_view name);
bool makeFolder(std::string_view name);
bool removeFolder(std::string_view name);

// True if there is such a folder, in the writable one or in the packaged assets.
bool folderExists(std::string_view name);
// Returns the sorted names of all that lies in a folder, both in the writable one and in the packaged assets.
std::vector<std::string> list(std::string_view folder);
// Returns the names of the files that features add to a file, and then its own: "art/standins.shop.csv",
// "art/standins.csv".
std::vector<std::string> listWithAdditions(std::string_view name);

}  // namespace Files
