/*
 * Checks a story script without playing it and lists its problems as lines of text. check first
 * gathers the ids and types of the nodes, then follows each mention in the script to the node,
 * text, sound or record that it names. The script pointer, node types and problems belong to one
 * call, while the words seen so far stay in the object. So repeated texts are found across stories
 * only if the same object checks them all.
 */
#include "story/tools/StoryCheck.h"

#include <algorithm>

#include "engine/anim/Clip.h"
#include "engine/anim/ModelLook.h"
#include "engine/anim/Skeleton.h"
#include "engine/drawing/StandIns.h"
#include "foundation/Format.h"
#include "foundation/Similar.h"
#include "qel/base/config/ConfigReader.h"
#include "story/boxes/StoryTexts.h"
#include "story/nodes/StageNodeFactory.h"
#include "story/script/Vocabulary.h"

namespace story {
namespace {

// Two keys may have the same text if it is shorter than this, in bytes.
constexpr size_t kLongLine = 30;

// The box that a text is shown in, and the greatest number of characters allowed there.
struct Room {
  std::string_view shownBy;
  const TextBox& box;
  int mostCharacters;
};
// Searched by the use of a mention; an empty use means the guide's box. The "Text" row must stay,
// as checkText falls back to it without testing whether it was found.
constexpr Room kRooms[] = {
    {"dialogue", kDialogueBox, 150},
    {"simpleDialogue", kSimpleBox, 90},
    {"battleDialogue", kBattleBox, 90},
    {"phoneDialogue", kPhoneBox, 90},
    {"phoneDialogueTips", kPhoneTipBox, 60},
    {"option", kQuestionBox, 100},
    {"library", kOptionBox, 40},
    {"Aside", kCaptionBox, 150},
    {"Text", kCaptionBox, 40},
    {"", kGuideBox, 90},
};

}  // namespace

std::vector<std::string> StoryCheck::check(const StoryScript& script) {
  _script = &script;
  _nodeTypes.clear();
  for (const Vocabulary::RuntimeNode& node : Vocabulary::getRuntimeNodes()) _nodeTypes.emplace(node.id, node.type);
  findNodes(script.stage);
  // This pass comes before the mentions, so a portrait is known throughout the script, even above
  // the line that adds it.
  script.visitSteps([this](const Step& step) {
    if (step.verb == "addPortrait") _nodeTypes.emplace(step.args["id"].asText(), "Portrait");
    if (step.verb == "speak" && !step.args.has(step.node == "option" ? "option" : "content"))
      complain(step.line, "this speak has nothing to say");
  });
  for (const Mention& mention : script.mentions) follow(mention);
  return std::exchange(_problems, {});
}

void StoryCheck::findNodes(const Value& config) {
  // Enters children at any depth; the stage's own id is not among them.
  for (const Value& child : config["children"].items()) {
    _nodeTypes.emplace(child["id"].asText(), child["type"].asText());
    findNodes(child);
  }
}

void StoryCheck::follow(const Mention& mention) {
  const std::string& name = mention.name;
  const auto expect = [&](bool isThere, std::string_view what) {
    if (!isThere) complain(mention.line, StringFormat("{} \"{}\"", what, name));
  };
  using Kind = Mention::Kind;
  switch (mention.kind) {
    case Kind::kNode: return checkNode(mention);
    case Kind::kText: return checkText(name, mention.use, mention.line);
    case Kind::kLibrary: return checkLibrary(mention);
    case Kind::kSound: return checkRecord("Sound", mention);
    case Kind::kReward: return checkRecord("Reward", mention);
    case Kind::kSpeaker: return expect(StoryTexts(Value::map({{"words", _script->words}})).has(name), "no name");
    case Kind::kPicture:
      return expect(Pictures::exists(name) || StandIns::hasOwnLine(name), "no drawing of its own for");
    case Kind::kClip: return expect(name.ends_with(".skel") ? Skeleton::exists(name) : Clip::exists(name), "no clip");
    case Kind::kModel:
      // A model needs both a record and a look, so one mention may bring two complaints.
      checkRecord("BattleModel", mention);
      return expect(hasOwnLook(name), "assets/art/looks.csv has no look for");
  }
}

// Without a use it is enough that the node exists; with one, the node's type must have that verb.
void StoryCheck::checkNode(const Mention& mention) {
  const auto node = _nodeTypes.find(mention.name);
  if (node == _nodeTypes.end())
    complain(mention.line, StringFormat("no node \"{0}\"; if that is meant, write {0}?", mention.name));
  else if (!mention.use.empty() && !StageNodeFactory::hasVerb(node->second, mention.use))
    complain(mention.line, StringFormat("the {} \"{}\" can't {}", node->second, mention.name, mention.use));
}

void StoryCheck::checkText(const std::string& key, std::string_view shownBy, int line) {
  // A sample name fills the placeholder, so its 11 characters are measured with the rest.
  const StoryTexts texts(
      Value::map({{"words", _script->words}, {"translateMap", Value::map({{"playerName", "Manager Ann"}})}}));
  if (!texts.has(key)) return complain(line, StringFormat("\"{}\" has no words", key));
  const Room* room = std::ranges::find(kRooms, shownBy, &Room::shownBy);
  if (room == std::end(kRooms)) room = std::ranges::find(kRooms, "Text", &Room::shownBy);
  const auto label = make<RichText>();
  texts.fill(*label, key, room->box);
  const std::string words = label->getPlainText();
  // A text that is blank or comes out as its own key ends here and doesn't reach checkRepeat.
  if (words.find_first_not_of(' ') == std::string::npos || words == key)
    return complain(line, StringFormat("\"{}\" says nothing", key));
  // Filling has replaced the known placeholder, so a "${" that is still there belongs to another.
  if (words.find("${") != std::string::npos) complain(line, "the only placeholder is ${playerName}");
  // In a dialogue 150 characters pass and 151 don't. Lines are looked at only if the characters
  // fit, so a text gets at most one of the two complaints.
  if (label->getCharacterCount() > room->mostCharacters)
    complain(line, StringFormat("\"{}\" has {} characters; {} may stand here", key, label->getCharacterCount(),
                                room->mostCharacters));
  else if (label->getLineCount() > room->box.mostLines)
    complain(line,
             StringFormat("\"{}\" takes {} lines; its box has {}", key, label->getLineCount(), room->box.mostLines));
  checkRepeat(key, words, line);
}

void StoryCheck::checkRepeat(const std::string& key, const std::string& words, int line) {
  // emplace keeps the first entry. If a key had "Hello" and now has "Hi", the complaint quotes
  // "Hello", which also stays for later stories.
  if (const std::string& before = _wordsByKey.emplace(key, words).first->second; before != words)
    complain(line, StringFormat("\"{}\" has other words in another story: \"{}\"", key, before));
  if (words.size() < kLongLine) return;
  if (const std::string& other = _keysByWords.emplace(words, key).first->second; other != key)
    complain(line, StringFormat("\"{}\" says the same as \"{}\"", key, other));
}

void StoryCheck::checkLibrary(const Mention& mention) {
  const Value& options = _script->libraries[mention.name];
  if (options.empty())
    complain(mention.line, StringFormat("no library \"{}\" with options in this file", mention.name));
  for (const Value& option : options.items()) {
    checkText(option.asText(), "library", mention.line);
    bool hasArm = false;
    _script->visitSteps([&](const Step& step) {
      // A test counts wherever it stands in the script, by the text it compares with.
      hasArm |= step.condition && step.condition->equals == option.asText();
      const auto isOnPick = [](const Step& arm) {
        return arm.condition && arm.condition->arguments[0].text() == "curOptionId";
      };
      // An else takes the options left over: with "yes" tested first and a last arm without a
      // condition, "no" has its arm. A branch must have at least one arm here, as its first and
      // last are read.
      hasArm |= step.verb == "branch" && isOnPick(step.steps.front()) && !step.steps.back().condition;
    });
    if (!hasArm) complain(mention.line, StringFormat("no arm for the option \"{}\"", option.text()));
  }
}

void StoryCheck::checkRecord(const char* table, const Mention& mention) {
  if (ConfigReader::getRecordById(table, mention.name)) return;
  complain(mention.line, StringFormat("no record \"{}\" in the table {}{}", mention.name, table,
                                      didYouMean(mention.name, ConfigReader::getKeysOfTable(table))));
}

void StoryCheck::complain(int line, std::string_view what) {
  const std::string problem = StringFormat("{}:{}: {}", _script->file, line, what);
  // The line number is part of the text, so the same problem is listed once for a line, however
  // often it is met there, but again for another line.
  if (std::ranges::find(_problems, problem) == _problems.end()) _problems.push_back(problem);
}

}  // namespace story
