#include "engine/anim/ModelLook.h"

#include <cctype>
#include <map>
#include <span>

#include "engine/files/Files.h"
#include "foundation/EventType.h"
#include "foundation/Log.h"
#include "foundation/Split.h"

namespace {

constexpr std::string_view kLooksTable = "asset/art/looks.csv";
enum LookColumn { kId, kSex, kHair, kStyle, kExtra, kWeapon, kOutfit, kFace, kSkin, kEyes, kTrim, kLookColumns };

// A word that assets/art/looks.csv may use. In columns of colours, `color` is the colour that it stands for.
struct LookWord {
  std::string_view text;
  uint32_t color = 0;
};
using LookWords = std::span<const LookWord>;

constexpr LookWord kSexes[] = {{"man"}, {"woman"}};
constexpr LookWord kHairs[] = {{"black", 0x35324A},  {"brown", 0x7D4B2C}, {"ginger", 0xEE8534}, {"blond", 0xF8D56B},
                               {"red", 0xCF3440},    {"blue", 0x3F78D8},  {"violet", 0x9058CE}, {"grey", 0x858C9E},
                               {"silver", 0xC6CDE6}, {"white", 0xF4F2F8}};
// If the table names no style, men get one of the first seven, and women any but the first three.
constexpr LookWord kStyles[] = {{"spikes"}, {"short"}, {"messy"},     {"swept"},  {"mane"},  {"ponytail"}, {"long"},
                                {"bob"},    {"buns"},  {"twintails"}, {"braids"}, {"waves"}, {"straight"}, {"pixie"}};
constexpr LookWord kExtras[] = {{"glasses"}, {"cap"},      {"headband"}, {"scarf"},   {"beard"},  {"flower"},
                                {"plaster"}, {"freckles"}, {"eyepatch"}, {"goggles"}, {"circlet"}};
// The last weapon and the last outfit are never chosen by lot.
constexpr LookWord kWeapons[] = {{"sword"}, {"staff"}, {"hammer"}, {"glaive"}, {"glove"},
                                 {"bat"},   {"fan"},   {"wand"},   {"none"}};
constexpr LookWord kOutfits[] = {{"jacket"}, {"jersey"}, {"hoodie"}, {"armour"}, {"robe"},
                                 {"coat"},   {"vest"},   {"blazer"}, {"apron"},  {"dress"}};
// The last two faces show the mood of a moment, and are never chosen by lot.
constexpr LookWord kFaces[] = {{"calm"}, {"grin"}, {"cool"},   {"proud"}, {"stern"},   {"sly"},
                               {"joy"},  {"shy"},  {"fierce"}, {"angry"}, {"startled"}};
constexpr LookWord kSkins[] = {
    {"pale", 0xFFE9DC}, {"fair", 0xFDD9BB}, {"tan", 0xEDB78A}, {"brown", 0xC98B5F}, {"dark", 0x9C6644}};
constexpr LookWord kEyeColors[] = {{"blue", 0x3F92F0},  {"brown", 0xA2622F}, {"green", 0x35B574}, {"violet", 0xA064EA},
                                   {"amber", 0xF0A022}, {"grey", 0x7587A8},  {"red", 0xE23D58},   {"teal", 0x22BFC4}};
constexpr LookWord kTrims[] = {{"gold", 0xFFD766}, {"white", 0xFFFFFF}, {"sky", 0x9BE3F0}, {"red", 0xF2524F}};

constexpr LookWord kMonsterSkins[] = {{"moss", 0x9DB87A}, {"slate", 0x8FA6B8}, {"plum", 0xB08FB0}, {"sand", 0xC7A06E}};
constexpr LookWord kMonsterStyles[] = {{"horns"}, {"crest"}, {"helmet"}};
constexpr LookWord kMonsterFaces[] = {{"fangs"}, {"cyclops"}, {"visor"}};

// Neighbours in this list differ clearly, since models with neighbouring numbers wear them.
constexpr uint32_t kCloths[] = {0xD6453D, 0x2F74C0, 0xF0902A, 0x3E9B5B, 0x7C4DB4, 0x23A0A6,
                                0xE8659B, 0x4A5568, 0xA8502E, 0x6C9A34, 0xF2EDE4, 0x3B3F8F};

LookWords allButLast(LookWords words, size_t count = 1) { return words.first(words.size() - count); }

using LookRow = std::vector<std::string>;

std::map<std::string, LookRow, std::less<>> readLooks() {
  std::map<std::string, LookRow, std::less<>> rows;
  const std::vector<std::string> lines = split(Files::readText(kLooksTable).value_or(""), "\n");
  for (size_t i = 1; i < lines.size(); ++i) {
    if (lines[i].empty() || lines[i][0] == '#') continue;
    const LookRow row = split(lines[i], ",");
    if (row.size() == kLookColumns)
      rows[row[kId]] = row;
    else
      logError("{}:{}: expected {}", kLooksTable, i + 1, lines[0]);
  }
  return rows;
}

bool isDigit(char c) { return std::isdigit(static_cast<unsigned char>(c)); }

// Returns the model's id, such as "H026", or the whole name if it contains none.
std::string_view findModelId(std::string_view name) {
  for (size_t i = 0; i + 4 <= name.size(); ++i) {
    bool isWordStart = i == 0 || !std::isalnum(static_cast<unsigned char>(name[i - 1]));
    if (isWordStart && std::isupper(static_cast<unsigned char>(name[i])) && isDigit(name[i + 1]) &&
        isDigit(name[i + 2]) && isDigit(name[i + 3]))
      return name.substr(i, 4);
  }
  return name;
}

const LookRow* findLookRow(std::string_view id) {
  static const auto rows = readLooks();
  const auto found = rows.find(id);
  return found == rows.end() ? nullptr : &found->second;
}

// Returns the skin that a picture's name gives after the model: "Skin1" for "portraitpic_Model_H001_Skin1.png". Empty
// if there is none.
std::string_view findSkinInName(std::string_view name) {
  const size_t start = name.rfind("_Skin");
  return start == name.npos ? "" : name.substr(start + 1, name.find_first_of("./_", start + 1) - start - 1);
}

// Returns the face at the end of a picture's name: "joy" for "portraitpic_Model_H001_joy.png". Empty if there is none.
std::string_view findFaceInName(std::string_view name) {
  const std::string_view stem = name.substr(0, name.rfind('.'));
  const std::string_view word = stem.substr(stem.rfind('_') + 1);
  return std::ranges::find(kFaces, word, &LookWord::text) == std::end(kFaces) ? "" : word;
}

// Chooses the words for a model: from the skin's row of the table, or from the model's, or else by lot.
class LookChooser {
 public:
  LookChooser(std::string_view id, std::string_view skin)
      : _id(id), _rows{findLookRow(std::string(id).append("_").append(skin)), findLookRow(id)} {}

  // Returns a number that is always the same for this model. Ids often differ in one digit only, so their bits are
  // mixed well.
  uint64_t lot(int number) const {
    uint64_t hash = EventType::hashOf(_id) + 0x9e3779b97f4a7c15ull * static_cast<uint64_t>(number);
    hash = (hash ^ hash >> 33) * 0xff51afd7ed558ccdull;
    hash = (hash ^ hash >> 33) * 0xc4ceb9fe1a85ec53ull;
    return hash ^ hash >> 33;
  }
  LookWord choose(LookColumn column, LookWords words) const { return choose(column, words, words); }
  LookWord choose(LookColumn column, LookWords words, LookWords lots) const {
    for (const LookRow* row : _rows) {
      if (!row || (*row)[column].empty()) continue;
      const auto word = std::ranges::find(words, (*row)[column], &LookWord::text);
      if (word != words.end()) return *word;
      logError("{}: {} has the unknown word \"{}\"", kLooksTable, _id, (*row)[column]);
    }
    return lots.empty() ? LookWord() : lots[lot(column) % lots.size()];
  }
  Color color(LookColumn column, LookWords words) const { return Color::hex(choose(column, words).color); }

 private:
  std::string_view _id;
  const LookRow* _rows[2];
};

// Models with a number take the colours in turn, so that neighbours never look alike.
Color clothOf(std::string_view id, std::string_view skin, uint64_t lot) {
  uint64_t number = id.size() == 4 && isDigit(id[3]) ? (id[1] - '0') * 100 + (id[2] - '0') * 10 + (id[3] - '0') : lot;
  if (!skin.empty() && skin != "skin") number += 1 + EventType::hashOf(skin) % (std::size(kCloths) - 1);
  return Color::hex(kCloths[number % std::size(kCloths)]);
}

}  // namespace

bool hasOwnLook(std::string_view name) { return findLookRow(findModelId(name)) != nullptr; }

ModelLook lookOfModel(std::string_view name, std::string_view skin) {
  const std::string_view id = findModelId(name);
  if (skin.empty()) skin = findSkinInName(name);
  const LookChooser chooser(id, skin);
  ModelLook look;
  if (id.starts_with('M')) {
    look.kind = "monster";
    look.skin = chooser.color(kSkin, kMonsterSkins);
    look.style = chooser.choose(kStyle, kMonsterStyles).text;
    look.face = chooser.choose(kFace, kMonsterFaces).text;
  } else {
    const LookWords styles = kStyles;
    look.kind = chooser.choose(kSex, kSexes).text;
    look.skin = chooser.color(kSkin, kSkins);
    look.style = chooser.choose(kStyle, styles, look.has("man") ? styles.first(7) : styles.subspan(3)).text;
    look.face = findFaceInName(name);
    if (look.face.empty()) look.face = chooser.choose(kFace, kFaces, allButLast(kFaces, 2)).text;
  }
  look.extra = skin == "hurt" ? "plaster" : chooser.choose(kExtra, kExtras, {}).text;
  look.weapon = chooser.choose(kWeapon, kWeapons, allButLast(kWeapons)).text;
  look.outfit = chooser.choose(kOutfit, kOutfits, allButLast(kOutfits)).text;
  look.hair = chooser.color(kHair, kHairs);
  look.eyes = chooser.color(kEyes, kEyeColors);
  look.trim = chooser.color(kTrim, kTrims);
  look.cloth = clothOf(id, skin, chooser.lot(kId));
  const bool isBurly = look.has("hammer") || look.has("beard");
  look.breadth = look.has("woman") ? 0.96f : isBurly ? 1.1f : look.has("monster") ? 1.06f : 1;
  look.height = (look.has("woman") ? 0.89f : 0.93f) + 0.02f * static_cast<float>(chooser.lot(kLookColumns) % 4);
  return look;
}
