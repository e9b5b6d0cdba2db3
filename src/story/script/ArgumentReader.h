#pragma once

#include <span>

#include "story/script/StoryLines.h"
#include "story/script/StoryScript.h"
#include "story/script/Vocabulary.h"

namespace story {

// Turns the words of a step, a node or a record (a line below a step, such as `message`) into its arguments, and checks
// their types. Adds to the script the quoted words below the line, and a `Mention` of each name that must exist.
class ArgumentReader {
 public:
  // `node` is the id of the node that the line works on, or the type of the one that it declares.
  ArgumentReader(StoryScript& script, const Line& line, std::string_view node)
      : _script(script), _line(line), _node(node) {}

  Value read(const Vocabulary::Entry& entry, std::span<const Word> words);

 private:
  Value readValue(const Vocabulary::Argument& argument, const Word& word);
  Value readList(std::string_view itemType, const Word& word);
  Value readChoice(const Vocabulary::Argument& argument, const std::string& text) const;
  Value readPair(const std::string& text, const char* first, const char* second) const;
  double readNumber(const std::string& text, double least, double most) const;
  std::string readKey(const Word& word);
  std::string mention(Mention::Kind kind, std::string name, std::string_view use = {});
  void readQuotes();
  void readRecords(const Vocabulary::Entry& entry, Value& args);
  [[noreturn]] void fail(std::string_view what) const;

  StoryScript& _script;
  const Line& _line;
  std::string _node;
  std::vector<std::string> _keys;
};

// Adds the words of a text key. Throws if the key has other words already.
void addWords(StoryScript& script, const std::string& key, const std::string& words, std::string_view file, int line);

}  // namespace story
