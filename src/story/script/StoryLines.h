#pragma once

#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace story {

// A mistake in a story file. The message begins with the file and the line.
struct StoryMistake : std::runtime_error {
  StoryMistake(std::string_view file, int line, std::string_view what);
};

// A word of a line, such as `0.5`, `z=76`, `"Good night."` or `name="Arms dealer"`.
struct Word {
  std::string name, value;
  bool isQuoted = false;
};

// A line of a story file, with the lines that are indented below it.
struct Line {
  std::vector<Word> words;
  std::vector<Line> below;
  int number = 0;
  // True if the line begins with "+": its step runs together with the one above.
  bool isJoined = false;

  // Returns the first word, or "" if that is quoted or has a name.
  std::string_view head() const;
  bool isQuote() const { return words[0].isQuoted; }
};

// A line without indentation, with all lines below it. `text` holds them all. They are read later, so a mistake in one
// block doesn't spoil the others.
struct Block {
  std::string_view kind, name, text;
  int line = 0;
};

std::vector<Block> findBlocks(std::string_view text);
// Reads a block with all its lines. Throws a StoryMistake.
Line readBlock(const Block& block, std::string_view file);

}  // namespace story
