#include "engine/files/Files.h"

#include <cerrno>
#include <cstdio>
#include <cstring>
#include <filesystem>
#include <memory>
#include <set>

#include "foundation/Log.h"
#include "foundation/ProgramFolder.h"

namespace fs = std::filesystem;

namespace {

// Returns the path with a "/" at its end, or an empty string for an empty one. The path is made absolute, so that a
// path from `find` can be used as a name again.
std::string asFolder(std::string_view path) {
  std::string folder = path.empty() ? "" : fs::absolute(path).lexically_normal().string();
  if (!folder.empty() && folder.back() != '/') folder += '/';
  return folder;
}

std::string assetRoot = asFolder(findProgramData("assets"));
std::string writableRoot;
std::string languagePrefix;

// Returns the name without "." and "..". Empty if the name leads out of its folder or means the folder itself.
std::string cleanName(std::string_view name) {
  if (name.find('\0') != std::string_view::npos) return {};
  std::string clean = fs::path(name).lexically_normal().string();
  while (!clean.empty() && clean.back() == '/') clean.pop_back();
  bool leadsOut = clean == ".." || clean.starts_with("../") || clean.starts_with('/');
  return leadsOut || clean == "." ? std::string() : clean;
}

std::string packagedPlace(const std::string& cleanName) {
  constexpr std::string_view kAsset = "asset/";
  return assetRoot + (cleanName.starts_with(kAsset) ? cleanName.substr(kAsset.size()) : cleanName);
}

// Returns the paths at which the file may lie, in the order of the search.
std::vector<std::string> placesOf(std::string_view name) {
  if (name.starts_with('/')) return {std::string(name)};
  std::string clean = cleanName(name);
  if (clean.empty()) return {};
  if (writableRoot.empty()) return {packagedPlace(clean)};
  return {writableRoot + clean, packagedPlace(clean)};
}

// Returns the name of the file's copy for the current language, or an empty string if it can't have one.
std::string inLanguage(std::string_view name) {
  constexpr std::string_view kMark = "lang_";
  size_t at = languagePrefix.empty() ? name.npos : name.find(kMark);
  if (at == name.npos || (at > 0 && name[at - 1] != '/')) return {};
  return std::string(name).insert(at, languagePrefix);
}

bool fail(const char* what, std::string_view name, const std::string& why) {
  logError("can't {} \"{}\": {}", what, name, why);
  return false;
}

bool writeTo(const std::string& place, const char* mode, std::string_view content) {
  std::unique_ptr<std::FILE, int (*)(std::FILE*)> file(std::fopen(place.c_str(), mode), std::fclose);
  if (!file) return false;
  bool written = std::fwrite(content.data(), 1, content.size(), file.get()) == content.size();
  return std::fclose(file.release()) == 0 && written;
}

}  // namespace

namespace Files {

void setRoots(std::string_view assets, std::string_view writable) {
  // A relative path counts from the program's folder, wherever the program was started.
  assetRoot = asFolder(findProgramData(assets));
  writableRoot = asFolder(writable);
  std::error_code error;
  if (!writableRoot.empty()) fs::create_directories(writableRoot, error);
  if (error) fail("make", writableRoot, error.message());
}

std::string getWritablePath() { return writableRoot; }

void setLanguagePrefix(std::string_view prefix) { languagePrefix = prefix; }
const std::string& getLanguagePrefix() { return languagePrefix; }

std::string find(std::string_view name) {
  std::error_code ignored;
  if (std::string copy = inLanguage(name); !copy.empty())
    for (std::string& place : placesOf(copy))
      if (fs::is_regular_file(place, ignored)) return std::move(place);
  for (std::string& place : placesOf(name))
    if (fs::is_regular_file(place, ignored)) return std::move(place);
  return {};
}

bool exists(std::string_view name) { return !find(name).empty(); }

std::optional<std::string> readText(std::string_view name) {
  std::string place = find(name);
  if (place.empty()) return std::nullopt;
  std::unique_ptr<std::FILE, int (*)(std::FILE*)> file(std::fopen(place.c_str(), "rb"), std::fclose);
  std::string content;
  char buffer[16384];
  while (file) {
    size_t count = std::fread(buffer, 1, sizeof buffer, file.get());
    content.append(buffer, count);
    if (count < sizeof buffer) break;
  }
  if (file && !std::ferror(file.get())) return content;
  fail("read", place, std::strerror(errno));
  return std::nullopt;
}

std::string placeToWrite(std::string_view name) {
  if (writableRoot.empty()) return {};
  if (name.starts_with(writableRoot)) name.remove_prefix(writableRoot.size());
  std::string clean = cleanName(name);
  return clean.empty() ? clean : writableRoot + clean;
}

std::string prepareToWrite(std::string_view name) {
  std::string place = placeToWrite(name);
  if (place.empty()) {
    fail("write", name, writableRoot.empty() ? "there is no writable folder" : "it lies outside the writable folder");
    return {};
  }
  std::error_code ignored;  // the following attempt to write says what is wrong
  fs::create_directories(fs::path(place).parent_path(), ignored);
  return place;
}

bool write(std::string_view name, std::string_view content) {
  std::string place = prepareToWrite(name);
  if (place.empty()) return false;
  std::string unfinished = place + ".new";
  if (writeTo(unfinished, "wb", content) && std::rename(unfinished.c_str(), place.c_str()) == 0) return true;
  fail("write", place, std::strerror(errno));
  std::remove(unfinished.c_str());
  return false;
}

bool append(std::string_view name, std::string_view content) {
  std::string place = prepareToWrite(name);
  return !place.empty() && (writeTo(place, "ab", content) || fail("write", place, std::strerror(errno)));
}

bool remove(std::string_view name) {
  std::string place = placeToWrite(name);
  std::error_code error;
  return !place.empty() && fs::is_regular_file(place, error) && fs::remove(place, error);
}

bool makeFolder(std::string_view name) {
  std::string place = prepareToWrite(name);
  if (place.empty()) return false;
  std::error_code error;
  fs::create_directories(place, error);
  return !error || fail("make", place, error.message());
}

bool removeFolder(std::string_view name) {
  std::string place = placeToWrite(name);
  std::error_code error;
  if (place.empty() || !fs::is_directory(place, error)) return false;
  fs::remove_all(place, error);
  return !error || fail("remove", place, error.message());
}

bool folderExists(std::string_view name) {
  std::error_code ignored;
  for (const std::string& place : placesOf(name))
    if (fs::is_directory(place, ignored)) return true;
  return false;
}

std::vector<std::string> list(std::string_view folder) {
  std::set<std::string> names;
  std::error_code ignored;
  for (const std::string& place : placesOf(folder))
    for (const auto& entry : fs::directory_iterator(place, ignored)) names.insert(entry.path().filename().string());
  return {names.begin(), names.end()};
}

std::vector<std::string> listWithAdditions(std::string_view name) {
  const fs::path path(name);
  const std::string beginning = path.stem().string() + ".";
  std::vector<std::string> names;
  for (const std::string& file : list(path.parent_path().string()))
    if (file != path.filename() && file.starts_with(beginning) && file.ends_with(path.extension().string()))
      names.push_back((path.parent_path() / file).string());
  names.emplace_back(name);
  return names;
}

}  // namespace Files
