#pragma once

#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace story {

// What is wrong in a story file, with file and line in front.
struct StoryMistake : std::runtime_error {
  StoryMistake(std::string_view file, int line, std::string_view what);
};

// `0.5`, `z=76`, `"Good night."` or `name="Arms dealer"`.
struct Word {
  std::string name, value;
  bool isQuoted = false;
};

// A line of a story file, with those that are indented below it.
struct Line {
  std::vector<Word> words;
  std::vector<Line> below;
  int number = 0;
  // Begins with "+".
  bool isJoined = false;

  // The first word; empty for a line of quoted words.
  std::string_view head() const;
  bool isQuote() const { return words[0].isQuoted; }
};

// A line without indentation and all below it, not read any further yet: a mistake in one spoils no other.
struct Block {
  std::string_view kind, name, text;
  int line = 0;
};

std::vector<Block> findBlocks(std::string_view text);
// Throws a StoryMistake.
Line readBlock(const Block& block, std::string_view file);

}  // namespace story
