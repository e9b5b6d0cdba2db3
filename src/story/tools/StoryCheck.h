#pragma once

#include <map>

#include "story/script/StoryScript.h"

namespace story {

// Follows every name in stories, and looks at their words: none may be missing, empty, too long for its box, or
// the same as another key's long line. Needs the game's tables and assets, but no running game.
class StoryCheck {
 public:
  // Each with file and line. Words are compared with those of the stories checked before.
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
