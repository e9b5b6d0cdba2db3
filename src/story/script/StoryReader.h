#pragma once

#include <set>

#include "story/script/StoryForms.h"
#include "story/script/StoryScript.h"
#include "story/script/Vocabulary.h"

namespace story {

// Reads one story out of a story file, as docs/stories.md describes them. Reading a story doesn't run anything.
class StoryReader {
 public:
  struct File {
    std::string name, text;
  };
  // Returns the file that `use NAME` means, or std::nullopt if there is none.
  using FindForms = Callback<std::optional<File>(std::string_view name)>;

  // Throws a StoryMistake.
  static Ref<StoryScript> read(const File& file, std::string_view storyName, const FindForms& findForms);

 private:
  StoryReader(const File& file, std::string_view storyName, FindForms findForms);

  std::optional<Line> readFile(const File& file);
  void use(const Block& block, const File& file);
  void readWords(const Line& line, const File& file);
  void readLibrary(const Line& line, const File& file);

  void readStory(const Line& story);
  Step readSteps(const std::vector<Line>& lines, int number);
  Step readStep(const Line& line);
  Step readVerb(const Vocabulary::Entry& entry, const Line& line);
  Step readArm(const Line& line, size_t firstWord);
  void addArm(std::vector<Step>& steps, const Line& line);
  Condition readCondition(const Line& line, size_t firstWord) const;
  Value readNode(const Line& line);
  [[noreturn]] void fail(const Line& line, std::string_view what) const;

  Ref<StoryScript> _script = make<StoryScript>();
  FindForms _findForms;
  StoryForms _forms;
  std::set<std::string, std::less<>> _usedFiles, _nodeIds;
  Value _nodes = Value::list();
  int _steps = 0;
};

}  // namespace story
