/*
 * Finds stories by name among shipped and downloaded files, and falls back from one file to the
 * next when reading fails. The first request fills `_stories` through `readNames`, with downloads
 * in front of shipped files. `read` then goes through the sources of a name in that order. Forms,
 * which a story asks for while it is read, are looked up separately and can come from a download
 * even if the story is shipped.
 */
#include "story/script/Sandbox.h"

#include <algorithm>
#include <filesystem>

#include "engine/files/Files.h"
#include "foundation/Log.h"
#include "foundation/Similar.h"
#include "foundation/Split.h"
#include "story/script/StoryFiles.h"

namespace story {
namespace {

bool fitsPattern(std::string_view name, std::string_view pattern) {
  const size_t star = pattern.find('*');
  if (star == pattern.npos) return name == pattern;
  if (!name.starts_with(pattern.substr(0, star))) return false;
  // Tries every tail, the empty one included, so "a*" fits "a". For "abc" and "a*c" the tail "bc"
  // fails against "c", then "c" fits.
  for (size_t at = star; at <= name.size(); ++at)
    if (fitsPattern(name.substr(at), pattern.substr(star + 1))) return true;
  return false;
}

std::vector<std::string> findStoryFiles(const std::string& folder) {
  namespace fs = std::filesystem;
  std::vector<std::string> paths;
  std::error_code error;
  // With an error code nothing is thrown. A missing folder gives an empty list, and an error on
  // the way keeps the paths found so far.
  for (fs::recursive_directory_iterator entry(folder, error), end; !error && entry != end; entry.increment(error))
    if (entry->path().extension() == ".story")
      paths.push_back(entry->path().lexically_relative(folder).generic_string());
  // The order of a directory walk isn't defined. Sorting makes the same file win each time when
  // two declare one story.
  std::ranges::sort(paths);
  return paths;
}

}  // namespace

Ref<StoryScript> Sandbox::read(std::string_view name, std::string& problem) {
  readNames();
  const auto found = _stories.find(name);
  if (found == _stories.end()) {
    problem = StringFormat("no story \"{}\" in {}{}", name, _shippedFolder, didYouMean(name, getNames()));
    return nullptr;
  }
  // If a downloaded file can't be read, the shipped story is used.
  for (const Source& source : found->second) {
    for (bool mayUseDownloads : {true, false}) {
      // A downloaded source is tried once. A shipped one is tried with downloaded forms if there
      // are downloads, then with shipped forms alone, so a bad downloaded form can't block it.
      if (mayUseDownloads ? !_hasDownloads : source.isDownloaded) continue;
      try {
        return readFrom(source, name, mayUseDownloads);
      } catch (const StoryMistake& mistake) {
        // `problem` holds only the last mistake, so the one before goes to the log.
        if (!problem.empty()) logWarning("{}", problem);
        problem = mistake.what();
      }
    }
  }
  return nullptr;
}

Ref<StoryScript> Sandbox::load(std::string_view name) {
  std::string problem;
  Ref<StoryScript> script = read(name, problem);
  if (!problem.empty()) logWarning("{}", problem);
  return script;
}

Ref<StoryScript> Sandbox::readFrom(const Source& source, std::string_view name, bool mayUseDownloads) const {
  const std::optional<StoryReader::File> file = readFile(source);
  // Thrown as a mistake so that `read` goes on to the next source.
  if (!file) throw StoryMistake(source.path, 1, "the file is gone, too large, or not signed by us");
  return StoryReader::read(*file, name, [&](std::string_view forms) { return readForms(forms, mayUseDownloads); });
}

std::optional<StoryReader::File> Sandbox::readForms(std::string_view name, bool mayUseDownloads) const {
  const std::string path = StringFormat("forms/{}.story", name);
  // The name comes from the story's text, so one that leads out of the folder finds nothing.
  if (!StoryFiles::staysInFolder(path)) return {};
  std::optional<StoryReader::File> downloaded = mayUseDownloads ? readFile({path, true}) : std::nullopt;
  if (downloaded && !isOutdated(*downloaded)) return downloaded;
  std::optional<StoryReader::File> shipped = readFile({path, false});
  // An outdated download is still used if no shipped form has that name.
  return shipped ? shipped : downloaded;
}

bool Sandbox::isOutdated(const StoryReader::File& downloaded) const {
  return StoryFiles::getSigningTime(downloaded.text) < _releasedAt;
}

std::optional<StoryReader::File> Sandbox::readFile(const Source& source) const {
  const std::string name =
      source.isDownloaded ? StoryFiles::getDownloadPath(source.path) : _shippedFolder + "/" + source.path;
  std::optional<std::string> text = source.isDownloaded ? StoryFiles::readSigned(source.path) : StoryFiles::read(name);
  if (!text) return {};
  return StoryReader::File{name, std::move(*text)};
}

std::vector<std::string> Sandbox::getNames(std::string_view patterns) {
  readNames();
  const std::vector<std::string> each = split(patterns, ",");
  std::vector<std::string> names;
  for (const auto& [name, sources] : _stories)
    if (std::ranges::any_of(each, [&](const std::string& pattern) { return fitsPattern(name, pattern); }))
      names.push_back(name);
  return names;
}

const std::vector<std::string>& Sandbox::getRegisterProblems() {
  readNames();
  return _problems;
}

void Sandbox::readNames() {
  // The flag is set before the work, and only `forgetNames` clears it.
  if (std::exchange(_isRead, true)) return;
  _stories.clear();
  _problems.clear();
  _hasDownloads = false;
  // Must be known before the downloads are read, as `isOutdated` compares with it.
  _releasedAt = Value(StoryFiles::read(_shippedFolder + ".released").value_or("")).asInt();
  // Downloads go first, which puts them at the front of each list of sources.
  if (!Files::getWritablePath().empty()) readNamesBelow(StoryFiles::getDownloadPath(""), true);
  readNamesBelow(_shippedFolder, false);
}

void Sandbox::readNamesBelow(const std::string& folder, bool isDownloaded) {
  for (const std::string& path : findStoryFiles(folder)) {
    const std::optional<StoryReader::File> file = readFile({path, isDownloaded});
    if (!file) {
      logWarning("{}", _problems.emplace_back(StringFormat("{}: too large, or not signed by us; passed over", path)));
      continue;
    }
    // Set even if the file declares no story, because it may hold forms.
    _hasDownloads |= isDownloaded;
    for (const Block& block : findBlocks(file->text)) {
      if (block.kind != "story") continue;
      std::vector<Source>& sources = _stories[std::string(block.name)];
      // A shipped story removes outdated downloads of the same name. Without a shipped one they
      // stay and can be played.
      if (!isDownloaded) std::erase_if(sources, &Source::isOutdated);
      // Keeps at most one download and one shipped file for each name. A further one of the same
      // sort is only reported.
      if (sources.empty() || sources.back().isDownloaded != isDownloaded)
        sources.push_back({path, isDownloaded, isDownloaded && isOutdated(*file)});
      else
        _problems.push_back(
            StringFormat("{}:{}: \"{}\" is in {} already", file->name, block.line, block.name, sources.back().path));
    }
  }
}

}  // namespace story
