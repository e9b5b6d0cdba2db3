#pragma once

#include <map>

#include "story/script/StoryReader.h"

namespace story {

// The register of all stories: those that the game ships with, and downloaded files. What was downloaded takes the
// place of what was shipped before it; a later release takes it back. The names are read in one pass when they are
// first needed, a story when it is asked for.
class Sandbox {
 public:
  explicit Sandbox(std::string shippedFolder = "data/stories") : _shippedFolder(std::move(shippedFolder)) {}

  // Nothing for a story that is missing or has a mistake; `problem` then says which.
  Ref<StoryScript> read(std::string_view name, std::string& problem);
  // The same, with the problem in the log.
  Ref<StoryScript> load(std::string_view name);

  // Sorted. "*" in a pattern stands for anything, and commas part several patterns.
  std::vector<std::string> getNames(std::string_view patterns = "*");
  // Stories whose name is taken, and files that can't be read.
  const std::vector<std::string>& getRegisterProblems();
  // Files have changed.
  void forgetNames() { _isRead = false; }

 private:
  struct Source {
    std::string path;
    bool isDownloaded;
    // Older than what was shipped.
    bool isOutdated = false;
  };

  void readNames();
  void readNamesBelow(const std::string& folder, bool isDownloaded);
  Ref<StoryScript> readFrom(const Source& source, std::string_view name, bool mayUseDownloads) const;
  std::optional<StoryReader::File> readFile(const Source& source) const;
  std::optional<StoryReader::File> readForms(std::string_view name, bool mayUseDownloads) const;
  bool isOutdated(const StoryReader::File& downloaded) const;

  std::string _shippedFolder;
  // The file that counts comes first.
  std::map<std::string, std::vector<Source>, std::less<>> _stories;
  std::vector<std::string> _problems;
  // In seconds. From the file "stories.released" beside the folder "stories"; without one, no download is outdated.
  int64_t _releasedAt = 0;
  bool _isRead = false, _hasDownloads = false;
};

}  // namespace story
