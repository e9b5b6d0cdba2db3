#pragma once

#include <map>

#include "story/script/StoryScript.h"

namespace story {

// Checks that every name in a story leads somewhere, and that no text is missing, empty, too long for its box, or the
// same as another key's long text. Needs the game's tables and assets, but no running game.
class StoryCheck {
 public:
  // Returns the problems, each with file and line. Texts are also compared with those of stories that were checked
  // before.
  std::vector<std::string> check(const StoryScript& script);

 private:
  void follow(const Mention& mention);
  void checkNode(const Mention& mention);
  void checkText(const std::string& key, std::string_view shownBy, int line);
  void checkRepeat(const std::string& key, const std::string& words, int line);
  void checkLibrary(const Mention& mention);
  void checkRecord(const char* table, const Mention& mention);
  void findNodes(const Value& config);
  void complain(int line, std::string_view what);

  const StoryScript* _script = nullptr;
  std::map<std::string, std::string, std::less<>> _nodeTypes, _wordsByKey, _keysByWords;
  std::vector<std::string> _problems;
};

}  // namespace story
