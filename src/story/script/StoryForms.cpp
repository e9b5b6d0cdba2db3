/*
 * Replaces uses of a form by the lines it stands for. define stores a form with its rank, and
 * writeOut copies lines into a result, filling in placeholders if they come from a form's body. A
 * line that starts with a form's name goes to use, which binds its words to parameters, writes out
 * the body by the same recursion and then places the lines from below the use. Inside a body, find
 * sees only forms of a lower rank, so the recursion ends. _written grows across all calls and
 * limits the total output.
 */
#include "story/script/StoryForms.h"

#include <algorithm>

#include "foundation/Format.h"
#include "story/script/Vocabulary.h"

namespace story {
namespace {

// Within a form, these stand for the lines below its use, and for the named words that aren't parameters of the form.
constexpr std::string_view kLinesBelow = "...", kMoreWords = "{...}";
constexpr size_t kMostWrittenBytes = 32 << 20, kLongestWord = 4000, kMostWords = 64;
constexpr int kDeepestForm = 60;

const std::string& parameterName(const Word& word) { return word.name.empty() ? word.value : word.name; }

}  // namespace

void StoryForms::define(Line definition, std::string_view file) {
  if (definition.words.size() < 2 || definition.below.empty())
    throw StoryMistake(file, definition.number, "a form needs a name, and its lines below it");
  std::string name = definition.words[1].value;
  // The size before the insertion is the rank: 0 for the first form, then 1, 2 and so on. An equal
  // name adds an entry beside the earlier form, which stays in reach of later bodies.
  _forms.emplace(std::move(name), Form{std::move(definition), _forms.size()});
}

std::vector<std::string> StoryForms::getNames() const {
  std::vector<std::string> names;
  for (const auto& [name, form] : _forms) names.push_back(name);
  return names;
}

std::vector<Line> StoryForms::writeOut(const std::vector<Line>& lines) {
  std::vector<Line> result;
  writeOut(lines, nullptr, 0, result);
  return result;
}

void StoryForms::writeOut(const std::vector<Line>& lines, Call* call, int depth, std::vector<Line>& result) {
  for (const Line& source : lines) {
    if (call && source.head() == kLinesBelow) {
      // These lines were written out in the context of the use before the form was entered, so
      // they are copied as they are. Each "..." makes another copy, so each copy is counted.
      countAll(call->below, depth);
      result.insert(result.end(), call->below.begin(), call->below.end());
      call->tookBelow = true;
      continue;
    }
    Line line{.words = call ? fill(source.words, *call) : source.words,
              .number = call ? call->number : source.number,
              .isJoined = source.isJoined};
    // A line whose words were all filled with nothing vanishes, together with the lines below it.
    if (line.words.empty()) continue;
    count(line, depth);
    // The lines below go first, because use expects them finished: nothing fills them in again
    // later.
    writeOut(source.below, call, depth + 1, line.below);
    if (const Form* form = find(line.head(), call))
      use(*form, std::move(line), depth + 1, result);
    else
      result.push_back(std::move(line));
  }
}

void StoryForms::use(const Form& form, Line line, int depth, std::vector<Line>& result) {
  const bool isJoined = line.isJoined;
  Call call = bind(form, std::move(line));
  std::vector<Line> lines;
  writeOut(form.definition.below, &call, depth, lines);
  if (!call.moreWords.empty() && !call.tookMoreWords) fail(call, StringFormat("has no \"{}\"", call.moreWords[0].name));
  // Without "..." in the body, the lines below the use go below the last line that the form
  // brought.
  if (!call.below.empty() && !call.tookBelow) {
    if (lines.empty()) fail(call, "takes nothing below it");
    std::move(call.below.begin(), call.below.end(), std::back_inserter(lines.back().below));
  }
  if (isJoined) join(call, lines);
  std::move(lines.begin(), lines.end(), std::back_inserter(result));
}

StoryForms::Call StoryForms::bind(const Form& form, Line line) const {
  Call call{
      .form = form, .values = {{"story", {.value = _story}}}, .below = std::move(line.below), .number = line.number};
  const std::vector<Word>& header = form.definition.words;
  const auto first = header.begin() + 2;
  for (auto parameter = first; parameter != header.end(); ++parameter)
    if (!parameter->name.empty()) call.values[parameter->name] = *parameter;

  // With the header "define greet who z=76", "greet Ann" sets who to Ann and leaves z at 76,
  // "greet Ann 5" sets z to 5 by its place, and "greet Ann mood=sad" puts mood into moreWords. A
  // named word doesn't use up a place.
  auto next = first;
  for (auto word = line.words.begin() + 1; word != line.words.end(); ++word) {
    if (word->name.empty() && next == header.end()) fail(call, StringFormat("has no place for \"{}\"", word->value));
    if (word->name.empty())
      call.values[parameterName(*next++)] = *word;
    else if (std::any_of(first, header.end(), [&](const Word& own) { return parameterName(own) == word->name; }))
      call.values[word->name] = *word;
    else
      call.moreWords.push_back(*word);
  }
  for (auto parameter = first; parameter != header.end(); ++parameter)
    if (!call.values.contains(parameterName(*parameter))) fail(call, StringFormat("needs \"{}\"", parameter->value));
  return call;
}

// For a use that begins with "+", marks the first step as joined and skips nodes, which aren't
// steps. Further steps must bring their own "+", or only the first would run together with the
// step above.
void StoryForms::join(const Call& call, std::vector<Line>& lines) const {
  bool isFirst = true;
  for (Line& line : lines) {
    if (Vocabulary::findNodeType(line.head())) continue;
    if (!isFirst && !line.isJoined && line.head() != "else")
      fail(call, "has several steps; to join it by \"+\", put it below \"+ sequence\"");
    line.isJoined |= std::exchange(isFirst, false);
  }
}

// A header word such as z= has an empty default, so zorder={z} fills to nothing and is left out of
// the line. Quoted words stay even if they are empty.
std::vector<Word> StoryForms::fill(const std::vector<Word>& words, Call& call) const {
  std::vector<Word> filled;
  for (const Word& word : words) {
    if (word.value == kMoreWords && !word.isQuoted) {
      filled.insert(filled.end(), call.moreWords.begin(), call.moreWords.end());
      call.tookMoreWords = true;
    } else if (Word one = fill(word, call); one.isQuoted || !one.value.empty()) {
      filled.push_back(std::move(one));
    }
    if (filled.size() > kMostWords) fail(call, "makes a line that is too long");
  }
  return filled;
}

Word StoryForms::fill(const Word& word, const Call& call) const {
  Word filled{.name = word.name, .isQuoted = word.isQuoted};
  std::string_view rest = word.value;
  // For "room_{n}_bg" with n=3, this appends "room_" and "3" and leaves "_bg" for the end. Values
  // go into the result and not into rest, so braces inside a value aren't filled in again. An
  // opening brace without a closing one stays as text.
  for (size_t open, close; (close = rest.find('}', open = rest.find('{'))) != rest.npos;
       rest.remove_prefix(close + 1)) {
    const std::string_view name = rest.substr(open + 1, close - open - 1);
    const auto value = call.values.find(name);
    if (value != call.values.end()) {
      filled.value.append(rest.substr(0, open)).append(value->second.value);
      filled.isQuoted |= value->second.isQuoted;
    } else if (word.isQuoted) {
      // A name such as "${playerName}" in quoted words is filled in when the words are shown.
      filled.value.append(rest.substr(0, close + 1));
    } else {
      fail(call, StringFormat("uses \"{}\" but doesn't name it", name));
    }
    if (filled.value.size() > kLongestWord) fail(call, "makes a word that is too long");
  }
  filled.value.append(rest);
  return filled;
}

// Entries of an equal name keep the order of their definition, so the last match is the newest. If
// greet has the ranks 0 and 3, a story gets 3, and the body of 3 gets 0.
const StoryForms::Form* StoryForms::find(std::string_view name, const Call* call) const {
  const Form* newest = nullptr;
  for (auto [entry, end] = _forms.equal_range(name); entry != end; ++entry)
    if (!call || entry->second.order < call->form.order) newest = &entry->second;
  return newest;
}

// Counts a line that was written out. Throws if the story grows too long or is nested too deeply: forms can use forms,
// so a short file could fill the memory.
void StoryForms::count(const Line& line, int depth) {
  _written += sizeof line;
  for (const Word& word : line.words) _written += sizeof word + word.value.size() + word.name.size();
  if (_written > kMostWrittenBytes) throw StoryMistake(_file, line.number, "the story is too long");
  if (depth > kDeepestForm) throw StoryMistake(_file, line.number, "this is nested too deeply");
}

void StoryForms::countAll(const std::vector<Line>& lines, int depth) {
  for (const Line& line : lines) {
    count(line, depth);
    countAll(line.below, depth + 1);
  }
}

void StoryForms::fail(const Call& call, std::string_view what) const {
  throw StoryMistake(_file, call.number, StringFormat("the form \"{}\" {}", call.form.definition.words[1].value, what));
}

}  // namespace story
