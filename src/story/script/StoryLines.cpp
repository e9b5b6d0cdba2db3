/*
 * Cuts story text into blocks and turns a block into a tree of lines and words. findBlocks only
 * looks for lines without indentation and doesn't judge what they say; readBlock later splits each
 * line with WordReader and hangs it below its parent by its indentation. A Block holds views, so
 * the text must outlive it, while a Line owns copies of its words.
 */
#include "story/script/StoryLines.h"

#include <algorithm>

#include "foundation/Format.h"
#include "foundation/Utf8.h"

namespace story {
namespace {

constexpr size_t kIndent = 2, kDeepestLevel = 40, kNowhere = std::string_view::npos;

std::string_view takeLine(std::string_view& text) {
  const size_t end = std::min(text.find('\n'), text.size());
  std::string_view line = text.substr(0, end);
  text.remove_prefix(std::min(end + 1, text.size()));
  while (!line.empty() && (line.back() == '\r' || line.back() == ' ')) line.remove_suffix(1);
  return line;
}

void skipSpaces(std::string_view& text) { text.remove_prefix(std::min(text.find_first_not_of(' '), text.size())); }

std::string_view takeBareWord(std::string_view& text) {
  const std::string_view word = text.substr(0, text.find(' '));
  text.remove_prefix(word.size());
  skipSpaces(text);
  return word;
}

// Splits one line into its words.
class WordReader {
 public:
  WordReader(std::string_view text, std::string_view file, int number) : _rest(text), _file(file), _number(number) {}

  Line read() {
    if (!isUtf8(_rest)) fail("this line is no UTF-8");
    if (_rest.find('\t') != kNowhere) fail("use spaces, not tabs");
    Line line{.number = _number, .isJoined = _rest.starts_with("+ ")};
    if (line.isJoined) takeBareWord(_rest);
    while (!_rest.empty()) line.words.push_back(takeWord());
    return line;
  }

 private:
  Word takeWord() {
    Word word;
    // The first of these three signs decides. In z=76 it is "=", so the word has a name; in a
    // quoted "a=b" it is the quote, so it has none. A "=" that stands alone is a plain word, which
    // conditions rely on.
    const size_t sign = _rest.find_first_of("=\" ");
    if (sign != kNowhere && sign > 0 && _rest[sign] == '=') {
      word.name = _rest.substr(0, sign);
      _rest.remove_prefix(sign + 1);
    }
    word.isQuoted = _rest.starts_with('"');
    word.value = word.isQuoted ? takeQuoted() : std::string(takeBareWord(_rest));
    return word;
  }

  std::string takeQuoted() {
    std::string text;
    size_t at = 1;
    for (; at < _rest.size() && _rest[at] != '"'; ++at) {
      // A backslash before n gives a line break, and before another character that character
      // itself. The escaped character is stepped over here, so an escaped quote doesn't end the
      // words.
      const bool isEscaped = _rest[at] == '\\' && at + 1 < _rest.size();
      at += isEscaped;
      text += isEscaped && _rest[at] == 'n' ? '\n' : _rest[at];
    }
    if (at >= _rest.size()) fail("the closing quote is missing");
    _rest.remove_prefix(at + 1);
    if (!_rest.empty() && _rest[0] != ' ') fail("write a quote inside words as \\\"");
    skipSpaces(_rest);
    return text;
  }

  [[noreturn]] void fail(std::string_view what) const { throw StoryMistake(_file, _number, what); }

  std::string_view _rest, _file;
  int _number;
};

}  // namespace

StoryMistake::StoryMistake(std::string_view file, int line, std::string_view what)
    : std::runtime_error(StringFormat("{}:{}: {}", file, line, what)) {}

std::string_view Line::head() const {
  return words[0].isQuoted || !words[0].name.empty() ? std::string_view() : std::string_view(words[0].value);
}

std::vector<Block> findBlocks(std::string_view text) {
  std::vector<Block> blocks;
  for (int number = 1; !text.empty(); ++number) {
    std::string_view line = takeLine(text);
    if (line.empty() || line.starts_with("//")) continue;
    const char *begin = line.data(), *end = begin + line.size();
    if (line[0] == ' ' || line[0] == '\t') {
      // The view also grows over blank lines and comments in between, so readBlock can count on
      // from block.line and still get the line numbers of the file.
      if (!blocks.empty()) blocks.back().text = {blocks.back().text.data(), end};
      continue;
    }
    const std::string_view kind = takeBareWord(line), name = takeBareWord(line);
    blocks.push_back({kind, name, {begin, end}, number});
  }
  return blocks;
}

Line readBlock(const Block& block, std::string_view file) {
  std::string_view text = block.text;
  Line top = WordReader(takeLine(text), file, block.line).read();
  // open[k] is the latest line at level k, with the block's first line at 0. Four spaces are level
  // 2, so the list is cut to two entries, and the last of them is the parent. The cut also drops
  // the pointers to siblings before emplace_back can move those.
  std::vector<Line*> open{&top};
  for (int number = block.line + 1; !text.empty(); ++number) {
    const std::string_view line = takeLine(text);
    const size_t spaces = line.find_first_not_of(' ');
    if (spaces == kNowhere || line.substr(spaces).starts_with("//")) continue;
    const size_t level = spaces / kIndent;
    if (spaces % kIndent != 0 || level == 0 || level > open.size())
      throw StoryMistake(file, number, "indent by two spaces a level");
    if (level > kDeepestLevel) throw StoryMistake(file, number, "this is nested too deeply");
    open.resize(level);
    open.push_back(&open.back()->below.emplace_back(WordReader(line.substr(spaces), file, number).read()));
  }
  return top;
}

}  // namespace story
