/*
 * Builds the script of one story out of its file. readFile goes through the blocks from top to
 * bottom, follows "use" into other files, and gathers forms, words and libraries. The wanted story
 * has its forms written out on the spot, so only forms that were read above it count. After that,
 * readStory turns its lines into steps and nodes, with ArgumentReader reading the arguments. Nodes
 * from all places collect in _nodes and become the stage at the end. A mistake ends the reading
 * with a StoryMistake.
 */
#include "story/script/StoryReader.h"

#include <algorithm>

#include "foundation/Format.h"
#include "foundation/Similar.h"
#include "story/script/ArgumentReader.h"

namespace story {
namespace {

// Steps and nodes share one counter, _steps, so this limits their sum.
constexpr int kMostSteps = 10000;
constexpr size_t kMostUsedFiles = 16;
constexpr Vocabulary::Entry kStoryHeader{"story", "name:word! scene:word action:word", "name"};

Value makeStage(Value children) {
  return Value::map({{"id", "root"},
                     {"name", "root"},
                     {"type", "Stage"},
                     {"size", Value::map({{"width", 1136}, {"height", 640}})},
                     {"children", std::move(children)}});
}

// Returns the words of `KEY "words"`, or of a key with its quoted line below. Null if the line is written in another
// way.
const Word* findQuote(const Line& line) {
  // Three words are the way on one line, as in: words hello "Good night." Two words need exactly
  // one line below, with one quoted word. The result points into the line, so it lives no longer
  // than that.
  if (line.words.size() == 3 && line.below.empty()) return line.words[2].isQuoted ? &line.words[2] : nullptr;
  const bool isBelow = line.words.size() == 2 && line.below.size() == 1 && line.below[0].isQuote();
  return isBelow && line.below[0].words.size() == 1 ? &line.below[0].words[0] : nullptr;
}

}  // namespace

StoryReader::StoryReader(const File& file, std::string_view storyName, FindForms findForms)
    : _findForms(std::move(findForms)), _forms(file.name, std::string(storyName)) {
  _script->name = storyName;
  _script->file = file.name;
}

Ref<StoryScript> StoryReader::read(const File& file, std::string_view storyName, const FindForms& findForms) {
  StoryReader reader(file, storyName, findForms);
  const std::optional<Line> story = reader.readFile(file);
  if (!story) throw StoryMistake(file.name, 1, StringFormat("no story \"{}\" here", storyName));
  reader.readStory(*story);
  return reader._script;
}

// Reads what all stories of the file share. Returns the wanted story with its forms written out, or std::nullopt if it
// isn't in this file.
std::optional<Line> StoryReader::readFile(const File& file) {
  std::optional<Line> story;
  for (const Block& block : findBlocks(file.text)) {
    if (block.kind == "use") {
      use(block, file);
    } else if (block.kind == "define") {
      _forms.define(readBlock(block, file.name), file.name);
    } else if (block.kind == "words") {
      readWords(readBlock(block, file.name), file);
    } else if (block.kind == "library") {
      readLibrary(readBlock(block, file.name), file);
    } else if (block.kind != "story") {
      throw StoryMistake(file.name, block.line, "at the margin stand only use, define, words, library and story");
    } else if (block.name == _script->name && file.name == _script->file) {
      // Only the file that was asked for can hold the story. Other stories are passed over without
      // being split into words, so mistakes inside them don't show here.
      if (story) throw StoryMistake(file.name, block.line, StringFormat("\"{}\" is there twice", block.name));
      story = readBlock(block, file.name);
      story->below = _forms.writeOut(story->below);
    }
  }
  return story;
}

void StoryReader::use(const Block& block, const File& file) {
  // The name goes into the set before the file is read, so each file is read once, and two files
  // that use each other don't loop.
  if (!_usedFiles.emplace(block.name).second) return;
  if (_usedFiles.size() > kMostUsedFiles) throw StoryMistake(file.name, block.line, "too many files are used");
  const std::optional<File> forms = _findForms(block.name);
  if (!forms) throw StoryMistake(file.name, block.line, StringFormat("there is no forms/{}.story", block.name));
  readFile(*forms);
}

void StoryReader::readWords(const Line& line, const File& file) {
  const Word* quote = findQuote(line);
  if (!quote) throw StoryMistake(file.name, line.number, StringFormat("write: {} KEY \"The words.\"", line.head()));
  addWords(*_script, line.words[1].value, quote->value, file.name, line.number);
}

void StoryReader::readLibrary(const Line& line, const File& file) {
  // Libraries of all files share one map, so two files can't use the same name either.
  if (line.words.size() != 2 || _script->libraries.has(line.words[1].value))
    throw StoryMistake(file.name, line.number, "a library needs a name of its own");
  Value options = Value::list();
  for (const Line& option : line.below) {
    if (option.head() != "option") throw StoryMistake(file.name, option.number, "write: option ID \"The words.\"");
    readWords(option, file);
    options.add(option.words[1].value);
  }
  _script->libraries.set(line.words[1].value, std::move(options));
}

void StoryReader::readStory(const Line& story) {
  // Leaves out the lines below, as they are steps and not arguments of the header.
  const Line header{.words = story.words, .number = story.number};
  const Value names = ArgumentReader(*_script, header, {}).read(kStoryHeader, std::span(header.words).subspan(1));
  _script->line = story.number;
  _script->scene = names.has("scene") ? names["scene"].asText() : _script->name;

  const auto isAction = [](const Line& line) { return line.head() == "action"; };
  // Without an action line, the whole story is one action, named "start1" if the header gives no
  // name. With one, the top level holds only nodes and actions.
  if (std::ranges::none_of(story.below, isAction)) {
    _script->actions.push_back(
        {names.has("action") ? names["action"].asText() : "start1", readSteps(story.below, story.number)});
  } else {
    for (const Line& line : story.below) {
      if (Vocabulary::findNodeType(line.head()))
        _nodes.add(readNode(line));
      else if (isAction(line) && line.words.size() == 2)
        _script->actions.push_back({line.words[1].value, readSteps(line.below, line.number)});
      else
        fail(line, "in a story with actions, each step stands below an \"action NAME\"");
    }
  }
  // Comes last, since readSteps adds nodes too and _nodes is moved away here.
  _script->stage = makeStage(std::move(_nodes));
}

Step StoryReader::readSteps(const std::vector<Line>& lines, int number) {
  Step row{.verb = "sequential", .line = number};
  for (const Line& line : lines) {
    if (Vocabulary::findNodeType(line.head())) {
      // A node goes to the stage and not into the row, however deep it stands among the steps.
      _nodes.add(readNode(line));
    } else if (line.head() == "else") {
      addArm(row.steps, line);
    } else if (!line.isJoined) {
      row.steps.push_back(readStep(line));
    } else {
      if (row.steps.empty()) fail(line, "\"+\" needs a step above it");
      Step& above = row.steps.back();
      // For the lines a, + b and + c, the first "+" wraps a into a concurrent group and adds b,
      // and the second finds that group and adds c. The group takes the place of a in the row, so
      // the order of the steps stays.
      if (above.verb != "concurrent") {
        Step group{.verb = "concurrent", .line = above.line};
        group.steps.push_back(std::move(above));
        above = std::move(group);
      }
      above.steps.push_back(readStep(line));
    }
  }
  return row;
}

Step StoryReader::readStep(const Line& line) {
  if (++_steps > kMostSteps) fail(line, StringFormat("a story has at most {} steps", kMostSteps));
  const std::string_view head = line.head();
  if (const Vocabulary::Entry* entry = Vocabulary::findStep(head)) return readVerb(*entry, line);
  // A branch starts with one arm; addArm appends the others when readSteps meets their else lines.
  if (head == "if") return {.verb = "branch", .steps = {readArm(line, 1)}, .line = line.number};
  if (head == "while") {
    // A loop is an arm with another verb: condition and steps sit in the same step, with no branch
    // around them.
    Step loop = readArm(line, 1);
    loop.verb = "while_do";
    return loop;
  }
  if (head == "sequence" || head == "concurrent") {
    if (line.words.size() > 1) fail(line, StringFormat("the steps of a {} stand below it", head));
    Step group = readSteps(line.below, line.number);
    if (head == "concurrent") group.verb = head;
    return group;
  }
  if (line.isQuote()) fail(line, "quoted words stand below the step that says them, two spaces further in");
  std::vector<std::string> known = Vocabulary::getFirstWords();
  for (std::string& form : _forms.getNames()) known.push_back(std::move(form));
  fail(line, StringFormat("no step or form \"{}\"{}", line.words[0].value, didYouMean(head, known)));
}

Step StoryReader::readVerb(const Vocabulary::Entry& entry, const Line& line) {
  Step step{.verb = std::string(entry.name), .line = line.number};
  if (entry.hasNode) {
    if (line.words.size() < 2 || !line.words[1].name.empty())
      fail(line, StringFormat("{} needs its node first", entry.name));
    step.node = line.words[1].value;
    // With a "?" the node may be absent: no mention is recorded, so nothing demands that it
    // exists.
    if (step.node.ends_with('?'))
      step.node.pop_back();
    else
      _script->mentions.push_back({Mention::Kind::kNode, step.node, step.verb, line.number});
  }
  step.args = ArgumentReader(*_script, line, step.node).read(entry, std::span(line.words).subspan(1 + entry.hasNode));
  return step;
}

Step StoryReader::readArm(const Line& line, size_t firstWord) {
  Step arm = readSteps(line.below, line.number);
  arm.condition = readCondition(line, firstWord);
  return arm;
}

void StoryReader::addArm(std::vector<Step>& steps, const Line& line) {
  Step* branch = steps.empty() ? nullptr : &steps.back();
  // After "+ if" the branch is the last step of a concurrent group, so the search has to go
  // inside.
  if (branch && branch->verb == "concurrent" && !branch->steps.empty()) branch = &branch->steps.back();
  // A plain else makes an arm without a condition, so this also turns down another arm after it.
  if (!branch || branch->verb != "branch" || !branch->steps.back().condition)
    fail(line, "\"else\" needs an \"if\" above it");
  if (line.words.size() > 1 && line.words[1].value != "if") fail(line, "write \"else\" or \"else if\"");
  branch->steps.push_back(line.words.size() > 1 ? readArm(line, 2) : readSteps(line.below, line.number));
}

Condition StoryReader::readCondition(const Line& line, size_t firstWord) const {
  std::span<const Word> words = std::span(line.words).subspan(firstWord);
  if (std::ranges::any_of(words, [](const Word& word) { return !word.name.empty(); }))
    fail(line, "in a condition, \"=\" has a space on both sides");
  Condition condition{.arguments = Value::list(), .isNegated = !words.empty() && words[0].value == "not"};
  words = words.subspan(condition.isNegated);
  // In "not getVar level = 3", "not" is already dropped here. Then equals becomes 3 and the last
  // two words go, which leaves getVar with its one argument. A "=" without spaces was read as the
  // end of a word's name and is refused above.
  if (words.size() > 2 && words[words.size() - 2].value == "=") {
    condition.equals = words.back().value;
    words = words.first(words.size() - 2);
  }
  if (!words.empty()) condition.query = words[0].value;
  const Vocabulary::Query* query = Vocabulary::findQuery(condition.query);
  if (!query)
    fail(line, StringFormat("no condition \"{}\"{}", condition.query,
                            didYouMean(condition.query, Vocabulary::getQueryNames())));
  if (words.size() != query->arguments + 1)
    fail(line, StringFormat("{} takes {} arguments", query->name, query->arguments));
  for (const Word& word : words.subspan(1)) condition.arguments.add(word.value);
  return condition;
}

Value StoryReader::readNode(const Line& line) {
  if (++_steps > kMostSteps) fail(line, "the story has too many nodes");
  const std::string_view type = line.head();
  Value config =
      ArgumentReader(*_script, line, type).read(*Vocabulary::findNodeType(type), std::span(line.words).subspan(1));
  const std::string id = config["id"].asText();
  // The ids of runtime nodes are taken as well, so a story can't name its own node "dialogue".
  // _nodeIds covers the whole story, with all its actions and nested nodes.
  const auto own = Vocabulary::getRuntimeNodes();
  if (!_nodeIds.insert(id).second || std::ranges::find(own, id, &Vocabulary::RuntimeNode::id) != own.end())
    fail(line, StringFormat("there is a node \"{}\" already", id));
  config.set("type", type);
  for (const Line& child : line.below)
    if (!child.isQuote()) config.edit("children").add(readNode(child));
  return config;
}

// Steps and nodes come from the wanted story, and lines that a form brought carry the number of
// its use, so this file name fits them. Mistakes in the blocks of used files are thrown with those
// files' names instead.
void StoryReader::fail(const Line& line, std::string_view what) const {
  throw StoryMistake(_script->file, line.number, what);
}

}  // namespace story
