/*
 * Holds the words that a story can use as constant tables and answers questions about them. The
 * find functions search a table by name, and getArguments unpacks the argument string of a row.
 * getFirstWords and getQueryNames list names for suggestions, and describe prints the tables as
 * text. All of them work from the same rows, so a new step, node type or condition is found,
 * suggested and printed without further code. The tables live as long as the program, so pointers
 * and views into them stay valid.
 */
#include "story/script/Vocabulary.h"

#include <algorithm>

#include "foundation/Format.h"

namespace story::Vocabulary {
namespace {

// Sets hasNode, which makes readVerb take the word after the verb as its node. Verbs without a
// node are written in plain braces.
constexpr Entry onNode(std::string_view verb, std::string_view arguments = {}, std::string_view bare = {},
                       std::string_view records = {}) {
  return {verb, arguments, bare, records, {}, true};
}

// A macro, so that it joins the string literals beside it at compile time. The space at its start
// separates it from the argument before it.
#define PLACE " refpt:pair x:number y:number"

// Arguments are written as name:type, with "!" for a needed one and exactly one space between two
// of them; a second space would give an argument without a name. The next string lists those that
// can stand without their names, so "fadeTo curtain 0.5 opacity=1" can give the duration bare. The
// last string of onNode names the records that can stand below the line.
constexpr Entry kSteps[] = {
    onNode("updateNode", "visible:flag opacity:share forward:1|-1 zorder:number"),
    onNode("hide", "duration:seconds clearPortrait:flag", "duration"),
    onNode("show", "duration:seconds bgColor:color reward:reward modelId:model text:text", "duration"),
    onNode("fadeIn", "duration:seconds!", "duration"),
    onNode("fadeOut", "duration:seconds!", "duration"),
    onNode("fadeTo", "duration:seconds! opacity:share!", "duration"),
    onNode("moveTo", "duration:seconds!" PLACE, "duration"),
    onNode("moveBy", "duration:seconds! deltaPosition:pair!", "duration"),
    onNode("scaleTo", "duration:seconds! scale:scale!", "duration"),
    onNode("rotate", "duration:seconds! angle:number!", "duration"),
    onNode("rock", "freq:rate strength:number"),
    onNode("speak",
           "content:texts location:left|right|center name:speaker speakings:portraits modelId:model isLeft:flag "
           "option:library optionNums:1|2|3|4 hideOption:flag audio:sound duration:seconds",
           "content", "message"),
    onNode("addPortrait", "id:word! modelId:model! forward:1|-1 rotationX:1|-1 scale:scale zorder:number" PLACE, "id"),
    onNode("removePortrait", "id:word!", "id"),
    onNode("removeAllPortrait"),
    onNode("reset"),
    onNode("typeOut", "content:text! interval:seconds", "content"),
    onNode("setText", "content:text", "content"),
    onNode("flashScreen", {}, {}, "flash"),
    onNode("play", "frame:frame name:word loop:flag isLoop:flag", "frame"),
    onNode("playWithFrame", "name:word startFrame:frame endFrame:frame speed:rate", "name"),
    onNode("freezeFrame", "frame:frame!", "frame"),
    onNode("stop"),
    onNode("pause"),
    onNode("resume"),
    onNode("reverse"),
    onNode("roleMoveTo", "duration:seconds speed:rate name:word" PLACE, "duration"),
    onNode("roleMoveBy", "duration:seconds speed:rate name:word deltaPosition:pair!", "duration"),
    {"sleep", "duration:seconds!", "duration"},
    {"vibrate", "duration:seconds!", "duration"},
    {"rockScreen", "freq:rate strength:number"},
    {"playMus", "id:sound!", "id"},
    {"sendStaticPoint", "point:word!", "point"},
    {"setValue", "name:word! value:flag", "name"},
    {"save", "steps:word!", "steps"},
    {"checkGuideView"},
    {"wait", "type:word! duration:seconds", "type"},
    {"click",
     "id:word! mask:clear|plain|open opacity:share style:big clickSize:size offset:pair clickOffset:pair "
     "textOffset:pair arrowPos:1|4|5|7 hasHand:flag duration:seconds guideAudio:sound statisticPoint:word",
     "id", "say text"},
};

// The records string of a step refers to these names: speak names message, flashScreen names
// flash, and click names both say and text. Renaming a row needs the same change there.
constexpr Entry kRecords[] = {
    {"message",
     "location:Left|Right! modelId:model! name:speaker! text:text!",
     "location modelId name text",
     {},
     "content[]"},
    {"flash", "color:color! alpha:share fadein:seconds duration:seconds fadeout:seconds", "color", {}, "arr[]"},
    {"say", "content:text! name:speaker guider:word gudierType:word anchorPoint:pair" PLACE, "content", {}, "say"},
    {"text", "str:text content:text style:up|left anchorPoint:pair" PLACE, "str", {}, "text"},
};

// PLACE is expanded where this macro is used, so both must stay defined until the table ends. A
// type's own fields follow with a space in front.
#define NODE_FIELDS                                                                                                  \
  "id:word! name:word anchorPoint:pair size:size scale:scale scaleX:scale opacity:share zorder:number visible:flag " \
  "layoutMode:1 resType:0 touchEvents:bg|zh" PLACE

// Each row needs an id argument, because readNode takes the id of a node from its config. Music
// and Sound have no fields for place or size.
constexpr Entry kNodeTypes[] = {
    {"Image", NODE_FIELDS " image:picture! fillsWidth:flag", "id"},
    {"Gif", NODE_FIELDS " gif:picture!", "id"},
    {"Animation", NODE_FIELDS " resource:clips!", "id"},
    {"LoopNode", NODE_FIELDS " resource:clips!", "id"},
    {"RoleModel", NODE_FIELDS " modelId:model! forward:1|-1", "id"},
    {"ColorBackGround", NODE_FIELDS " color:color", "id"},
    {"Mask", NODE_FIELDS " color:color", "id"},
    {"Text", NODE_FIELDS, "id"},
    {"Aside", NODE_FIELDS " texts:texts!", "id"},
    {"ChangeMapAnim", NODE_FIELDS, "id"},
    {"Music", "id:word! name:word fileName:sound!", "id"},
    {"Sound", "id:word! name:word fileName:sound!", "id"},
};

#undef NODE_FIELDS
#undef PLACE

// The number counts the words after the query's name, without "not" and without "= value".
// readCondition demands it exactly: hasNewMapAnim with 2 takes three words in all.
constexpr Query kQueries[] = {
    {"checkAdventureBoxCanOpen", 0},
    {"getCondResult", 1},
    {"getCurViewName", 0},
    {"getVar", 1},
    {"hasNewMapAnim", 2},
    {"hasNewSystem", 1},
    {"hasPointAllPassAnim", 1},
    {"hasStageHeroPresent", 0},
    {"isClubOpen", 0},
    {"isDiamondEnough", 1},
    {"isGoldEnough", 1},
    {"isPlayerLevelUp", 0},
    {"nohasAdventureEmbattle", 0},
};

// readNode refuses these ids for a story's own nodes, so a new row can turn down a story that was
// valid before.
constexpr RuntimeNode kRuntimeNodes[] = {
    {"battleDialogue", "BattleDialogue"},
    {"curtain", "Curtain"},
    {"dialogue", "Dialogue"},
    {"guider", "Guider"},
    {"option", "Option"},
    {"phoneDialogue", "PhoneDialogue"},
    {"phoneDialogueTips", "PhoneDialogueTips"},
    {"reward", "Reward"},
    {"simpleDialogue", "SimpleDialogue"},
    {"skipButton", "SkipButton"},
};

// Works for tables whose rows have a name. Upper and lower case differ, and the result is null if
// no row fits.
template <class Row, size_t N>
const Row* findRow(const Row (&table)[N], std::string_view name) {
  const Row* found = std::find_if(table, table + N, [name](const Row& row) { return row.name == name; });
  return found == table + N ? nullptr : found;
}

std::string describeEntries(std::string_view title, std::span<const Entry> entries) {
  std::string text = StringFormat("{}\n", title);
  for (const Entry& entry : entries) {
    text += StringFormat("  {}{} {}", entry.name, entry.hasNode ? " NODE" : "", entry.arguments);
    if (!entry.bare.empty()) text += StringFormat("  [without its name: {}]", entry.bare);
    if (!entry.records.empty()) text += StringFormat("  [below it: {}]", entry.records);
    text += '\n';
  }
  return text;
}

}  // namespace

std::vector<Argument> Entry::getArguments() const {
  std::vector<Argument> all;
  for (std::string_view rest = arguments; !rest.empty();) {
    std::string_view one = rest.substr(0, rest.find(' '));
    // In "duration:seconds! opacity:share!" the first round leaves "opacity:share!". No space
    // follows the last argument, so min keeps the cut inside the string.
    rest.remove_prefix(std::min(one.size() + 1, rest.size()));
    const bool isRequired = one.ends_with('!');
    one.remove_suffix(isRequired);
    // With the "!" removed, "duration:seconds" splits at 8. Each argument needs its colon: at
    // npos, colon + 1 wraps to 0, and the type would be the whole word.
    const size_t colon = one.find(':');
    all.push_back({one.substr(0, colon), one.substr(colon + 1), isRequired});
  }
  return all;
}

const Entry* findStep(std::string_view verb) { return findRow(kSteps, verb); }
const Entry* findNodeType(std::string_view type) { return findRow(kNodeTypes, type); }
const Entry* findRecord(std::string_view name) { return findRow(kRecords, name); }
const Query* findQuery(std::string_view name) { return findRow(kQueries, name); }
std::span<const RuntimeNode> getRuntimeNodes() { return kRuntimeNodes; }

std::vector<std::string> getFirstWords() {
  // StoryReader handles these words itself and they stand in no table, so a new one must be added
  // here to be suggested.
  std::vector<std::string> words{"sequence", "concurrent", "if", "else", "while", "action"};
  for (const Entry& entry : kSteps) words.emplace_back(entry.name);
  for (const Entry& entry : kNodeTypes) words.emplace_back(entry.name);
  return words;
}

std::vector<std::string> getQueryNames() {
  std::vector<std::string> names;
  for (const Query& query : kQueries) names.emplace_back(query.name);
  return names;
}

// Conditions appear with their count, such as getVar(1), and records have a list apart from the
// steps that name them.
std::string describe() {
  std::string text = describeEntries("Nodes (\"!\": needed)", kNodeTypes) + describeEntries("Steps", kSteps) +
                     describeEntries("Records", kRecords) + "Nodes of every scene\n ";
  for (const RuntimeNode& node : kRuntimeNodes) text += StringFormat(" {}", node.id);
  text += "\nConditions, with their numbers of arguments\n ";
  for (const Query& query : kQueries) text += StringFormat(" {}({})", query.name, query.arguments);
  return text + "\n";
}

}  // namespace story::Vocabulary
