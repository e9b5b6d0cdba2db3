/*
 * Checks the words of one script line against its vocabulary entry and turns them into a map of
 * arguments. `read` first converts each word by the type of its argument, then reshapes some
 * arguments, and last reads the lines below. Text keys collect in `_keys` on the way, and
 * `readQuotes` pairs them with the quoted lines, so it must run after all words are read. Every
 * mistake is thrown as a `StoryMistake` with file and line, which ends the reading.
 */
#include "story/script/ArgumentReader.h"

#include <algorithm>
#include <charconv>

#include "foundation/Format.h"
#include "foundation/Similar.h"
#include "foundation/Split.h"

namespace story {
namespace {

// A type of number, with both limits included. Fractions pass for all of them, even for "frame".
struct NumberType {
  std::string_view name;
  double least, most;
};
constexpr double kFarthest = 100000;
constexpr NumberType kNumberTypes[] = {
    {"number", -kFarthest, kFarthest},
    {"seconds", 0, 600},
    {"share", 0, 1},
    {"scale", -8, 8},
    {"frame", 0, 10000},
    {"rate", 0.01, 10000},
};

struct NameType {
  std::string_view name;
  Mention::Kind kind;
};
constexpr NameType kNameTypes[] = {
    {"model", Mention::Kind::kModel}, {"picture", Mention::Kind::kPicture}, {"clip", Mention::Kind::kClip},
    {"sound", Mention::Kind::kSound}, {"reward", Mention::Kind::kReward},   {"library", Mention::Kind::kLibrary},
};

// The length is tested first, so an empty text never reaches `text[0]`.
bool isHexColor(std::string_view text) {
  return text.size() == 7 && text[0] == '#' && text.find_first_not_of("0123456789abcdefABCDEF", 1) == text.npos;
}

// Story files write a place, a mask and touch events as single arguments. Nodes and steps expect them as maps.
void gather(Value& args) {
  // Moves the parts of a place into one map: x=3 y=4 becomes position {x: 3, y: 4}. Without any
  // part there is no "position" at all.
  Value position;
  for (const char* part : {"refpt", "x", "y"}) {
    if (args.has(part)) position.set(part, args[part]);
    args.erase(part);
  }
  if (position) args.set("position", position);

  if (const std::string kind = args["mask"].asText(); !kind.empty()) {
    // Each kind but "open" blocks touches. "plain" gets an opacity only if the line gives one,
    // while the other kinds always get an entry.
    Value mask = Value::map({{"touchMask", kind != "open"}});
    if (kind != "plain" || args.has("opacity")) mask.set("opacity", args["opacity"].asNumber());
    if (args.has("style")) mask.set("style", args["style"]);
    args.set("mask", mask);
  }

  // The family "door" gives the event names "evt_door_touch_began", "evt_door_touch_moved" and
  // "evt_door_touch_ended".
  if (const std::string family = args["touchEvents"].asText(); !family.empty()) {
    Value events;
    for (const char* phase : {"began", "moved", "ended"})
      events.set(phase, StringFormat("evt_{}_touch_{}", family, phase));
    args.set("touchEvents", events);
  }
}

}  // namespace

void addWords(StoryScript& script, const std::string& key, const std::string& words, std::string_view file, int line) {
  // The same words may be added again, so several lines can share a key.
  if (script.words.has(key) && script.words[key].text() != words)
    throw StoryMistake(file, line, StringFormat("\"{}\" has other words already: \"{}\"", key, script.words[key]));
  script.words.set(key, words);
}

Value ArgumentReader::read(const Vocabulary::Entry& entry, std::span<const Word> words) {
  const std::vector<Vocabulary::Argument> known = entry.getArguments();
  const std::vector<std::string> bare = split(entry.bare, " ");
  Value args = Value::map();
  size_t bareWords = 0;
  for (const Word& word : words) {
    // Words without a name take the names in `entry.bare` in order. With "a b" the first goes to
    // "a", the second to "b", and a third fails.
    if (word.name.empty() && (entry.bare.empty() || bareWords == bare.size()))
      fail(StringFormat("\"{}\" needs a name in front; {} has: {}", word.value, entry.name, entry.arguments));
    const std::string& name = word.name.empty() ? bare[bareWords++] : word.name;
    const auto argument = std::ranges::find(known, name, &Vocabulary::Argument::name);
    if (argument == known.end()) fail(StringFormat("{} has no \"{}\", but: {}", entry.name, name, entry.arguments));
    // An empty value counts as not given unless it is quoted, so a required argument written that
    // way still fails below.
    if (word.isQuoted || !word.value.empty()) args.set(name, readValue(*argument, word));
  }
  for (const Vocabulary::Argument& argument : known)
    if (argument.isRequired && !args.has(argument.name))
      fail(StringFormat("{} needs \"{}\"", entry.name, argument.name));
  // The required arguments are checked before this, because `gather` erases "refpt", "x" and "y".
  gather(args);
  readQuotes();
  readRecords(entry, args);
  return args;
}

// Tries the two tables first, then the types with rules of their own. What is left must be a list
// of choices such as "left|right", apart from "color".
Value ArgumentReader::readValue(const Vocabulary::Argument& argument, const Word& word) {
  const std::string_view type = argument.type;
  const std::string& text = word.value;
  for (const NumberType& number : kNumberTypes)
    if (number.name == type) return readNumber(text, number.least, number.most);
  for (const NameType& name : kNameTypes)
    if (name.name == type) return mention(name.kind, text);
  if (type == "word") return text;
  if (type == "flag") return readChoice({argument.name, "true|false"}, text) == Value("true");
  if (type == "pair") return readPair(text, "x", "y");
  if (type == "size") return readPair(text, "width", "height");
  // The key is kept in `_keys` so that a quoted line below can give its words. The mention also
  // tells which node uses it.
  if (type == "text") return mention(Mention::Kind::kText, _keys.emplace_back(readKey(word)), _node);
  if (type == "speaker")
    return word.isQuoted && !text.empty() ? kLiteralMark + text : mention(Mention::Kind::kSpeaker, text);
  // A name with "?" at the end loses the mark and isn't mentioned, so nothing demands that such a
  // node exists.
  if (type == "portrait")
    return text.ends_with('?') ? text.substr(0, text.size() - 1) : mention(Mention::Kind::kNode, text);
  // Cutting the last letter gives the type of one item: "clips" becomes "clip".
  if (type == "texts" || type == "portraits" || type == "clips") return readList(type.substr(0, type.size() - 1), word);
  if (type != "color") return readChoice(argument, text);
  if (!isHexColor(text)) fail(StringFormat("\"{}\" is no colour like #FF8000", text));
  return text;
}

Value ArgumentReader::readList(std::string_view itemType, const Word& word) {
  Value list = Value::list();
  // Quoted words are one item, because their commas belong to the text.
  if (word.isQuoted) return list.add(readValue({{}, itemType}, word));
  for (std::string& item : split(word.value, ",")) {
    if (item.empty()) fail(StringFormat("\"{}\" has a comma too many", word.value));
    list.add(readValue({{}, itemType}, {.value = std::move(item)}));
  }
  return list;
}

Value ArgumentReader::readChoice(const Vocabulary::Argument& argument, const std::string& text) const {
  const std::vector<std::string> choices = split(argument.type, "|");
  if (std::ranges::find(choices, text) == choices.end())
    fail(StringFormat("{} is {}, not \"{}\"", argument.name, argument.type, text));
  // `fail` doesn't return, so the text is one of the choices here. One that ends in a digit
  // becomes a whole number: "90" out of "0|90" gives 90.
  const bool isNumber = text.back() >= '0' && text.back() <= '9';
  return isNumber ? Value(Value(text).asInt()) : Value(text);
}

Value ArgumentReader::readPair(const std::string& text, const char* first, const char* second) const {
  const std::vector<std::string> parts = split(text, ",");
  if (parts.size() != 2) fail(StringFormat("\"{}\" is no pair like 0.5,1", text));
  return Value::map(
      {{first, readNumber(parts[0], -kFarthest, kFarthest)}, {second, readNumber(parts[1], -kFarthest, kFarthest)}});
}

double ArgumentReader::readNumber(const std::string& text, double least, double most) const {
  double number = 0;
  const char* end = text.data() + text.size();
  const auto [rest, error] = std::from_chars(text.data(), end, number);
  // `rest` must reach the end, or "5px" would pass as 5. The range is tested in the negative so
  // that "nan", which `from_chars` accepts, fails too.
  if (error != std::errc() || rest != end || !(number >= least && number <= most))
    fail(StringFormat("\"{}\" is no number from {} to {}", text, least, most));
  return number;
}

// Quoted words become their own key behind `kLiteralMark`. A key that starts with a digit belongs
// to the story: "12" in "Harbor_V1" becomes "Harbor_12". Any other key is used as it stands.
std::string ArgumentReader::readKey(const Word& word) {
  constexpr std::string_view kVersion = "_V1";
  if (word.isQuoted) return kLiteralMark + word.value;
  if (word.value[0] < '0' || word.value[0] > '9') return word.value;
  std::string_view story = _script.name;
  if (story.ends_with(kVersion)) story.remove_suffix(kVersion.size());
  return StringFormat("{}_{}", story, word.value);
}

std::string ArgumentReader::mention(Mention::Kind kind, std::string name, std::string_view use) {
  // An empty name is returned but not recorded, so nobody looks for it.
  if (!name.empty()) _script.mentions.push_back({kind, name, std::string(use), _line.number});
  return name;
}

// The quoted lines belong to the keys in the order in which the words named them. There must be
// one for each key or none at all; two keys with a single quote fail.
void ArgumentReader::readQuotes() {
  const auto quotes = static_cast<size_t>(std::ranges::count_if(_line.below, &Line::isQuote));
  if (quotes != 0 && quotes != _keys.size())
    fail(StringFormat("this has {} text keys, but {} quoted lines below it", _keys.size(), quotes));
  size_t next = 0;
  for (const Line& quote : _line.below) {
    if (!quote.isQuote()) continue;
    if (quote.words.size() > 1 || !quote.below.empty() || quote.isJoined)
      throw StoryMistake(_script.file, quote.number, "quoted words stand alone; write a quote inside them as \\\"");
    addWords(_script, _keys[next++], quote.words[0].value, _script.file, quote.number);
  }
}

void ArgumentReader::readRecords(const Vocabulary::Entry& entry, Value& args) {
  const std::vector<std::string> allowed = split(entry.records, " ");
  const bool isNode = Vocabulary::findNodeType(entry.name) != nullptr;
  for (const Line& line : _line.below) {
    // Quotes were handled by `readQuotes`. Nodes below a node are children and no records, so they
    // are passed over here.
    if (line.isQuote() || (isNode && Vocabulary::findNodeType(line.head()))) continue;
    const Vocabulary::Entry* record = Vocabulary::findRecord(line.head());
    if (!record || line.isJoined || std::ranges::find(allowed, line.head()) == allowed.end())
      throw StoryMistake(_script.file, line.number,
                         StringFormat("\"{}\" can't stand below {}", line.words[0].value, entry.name));
    // The record gets a reader of its own, and so its own `_keys`: quotes below the record pair
    // with the record's keys, not with those of this line. The first word is left out because it
    // is the record's name.
    Value value = ArgumentReader(_script, line, _node).read(*record, std::span(line.words).subspan(1));
    if (record->name == "message") value.set("type", "speak");
    // "[]" at the end means that the record may be repeated: each one is added to the list under
    // the name without the brackets.
    if (record->becomes.ends_with("[]"))
      args.edit(record->becomes.substr(0, record->becomes.size() - 2)).add(std::move(value));
    else
      args.set(record->becomes, std::move(value));
  }
}

void ArgumentReader::fail(std::string_view what) const { throw StoryMistake(_script.file, _line.number, what); }

}  // namespace story
