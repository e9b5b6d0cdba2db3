#pragma once

#include <map>

#include "story/script/StoryReader.h"

namespace story {

// The register of all stories, those that come with the game and downloaded ones. A downloaded file takes the place of
// the shipped one, until a later release brings a newer one. Names are read when they are first needed, and a story
// when somebody asks for it.
class Sandbox {
 public:
  explicit Sandbox(std::string shippedFolder = "data/stories") : _shippedFolder(std::move(shippedFolder)) {}

  // Returns null if the story is missing or has a mistake, and sets `problem`. Also sets it if a downloaded file has a
  // mistake and the shipped story is returned instead.
  Ref<StoryScript> read(std::string_view name, std::string& problem);
  // Like `read`, but logs the problem.
  Ref<StoryScript> load(std::string_view name);

  // Returns the sorted names that fit. "*" in a pattern stands for any letters, and commas separate several patterns.
  std::vector<std::string> getNames(std::string_view patterns = "*");
  // Returns messages about names that are used twice, and about files that can't be read.
  const std::vector<std::string>& getRegisterProblems();
  // Call it when story files have changed.
  void forgetNames() { _isRead = false; }

 private:
  struct Source {
    std::string path;
    bool isDownloaded;
    // True if the file is older than the shipped stories.
    bool isOutdated = false;
  };

  void readNames();
  void readNamesBelow(const std::string& folder, bool isDownloaded);
  Ref<StoryScript> readFrom(const Source& source, std::string_view name, bool mayUseDownloads) const;
  std::optional<StoryReader::File> readFile(const Source& source) const;
  std::optional<StoryReader::File> readForms(std::string_view name, bool mayUseDownloads) const;
  bool isOutdated(const StoryReader::File& downloaded) const;

  std::string _shippedFolder;
  // The files of each story. The first one that can be read is played.
  std::map<std::string, std::vector<Source>, std::less<>> _stories;
  std::vector<std::string> _problems;
  // When the shipped stories were released, in seconds since the epoch. Read from the file "stories.released" beside
  // the folder "stories". Without that file it is 0, and no download is outdated.
  int64_t _releasedAt = 0;
  bool _isRead = false, _hasDownloads = false;
};

}  // namespace story
