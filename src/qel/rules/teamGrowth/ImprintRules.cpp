/*
 * Reads the rules for signet pieces, chords and awakenings from the config tables. Piece levels
 * and chords count from 1 and the tables' lists from 0, so lookups by them take off 1, while the
 * number of awakenings is used as an index directly. SignetRecord carries a piece between the
 * server's data and these rules.
 */
#include "qel/rules/teamGrowth/ImprintRules.h"

#include <algorithm>

#include "database/DataReader.h"

namespace {

// A piece with a maximum level of 10 has 9 steps, so level 10 reads the same entry as level 9.
int64_t getUpgradeEntry(std::string_view pieceId, std::string_view column, int level) {
  return ImprintRules::getPieceConfig(pieceId)[column][std::min(level, ImprintRules::getMaxLevel(pieceId) - 1) - 1]
      .asInt();
}

}  // namespace

// A piece that comes without a level is taken to be at level 1.
SignetRecord SignetRecord::fromServer(const Value& data) {
  return {.uid = data["uid"].asText(),
          .id = data["id"].asText(),
          .signetPieceType = data["signetPieceType"].asText(),
          .level = data["level"].asInt32(1),
          .currExp = data["currExp"].asInt()};
}

Value SignetRecord::toServer() const {
  return Value::map(
      {{"uid", uid}, {"id", id}, {"signetPieceType", signetPieceType}, {"level", level}, {"currExp", currExp}});
}

namespace ImprintRules {

const Value& getPieceConfig(std::string_view pieceId) { return DataReader::getRecordById("NewSignetPiece", pieceId); }

int getMaxLevel(std::string_view pieceId) { return getPieceConfig(pieceId)["MaxLevel"].asInt32(); }

int64_t getNextExp(std::string_view pieceId, int level) { return getUpgradeEntry(pieceId, "UpgradeEXP", level); }

int64_t getNextGold(std::string_view pieceId, int level) { return getUpgradeEntry(pieceId, "UpgradeGold", level); }

// The level isn't capped here as it is for upgrades, because a piece at the top can be eaten too
// and has its own entry.
int64_t getProducedExp(std::string_view pieceId, int level) {
  return getPieceConfig(pieceId)["ProduceEXP"][level - 1].asInt();
}

// The configured level itself gives no alert, only a higher one.
bool isAlert(int level) { return level > DataReader::getConfigValue("Signet_TipsLevel").asInt(); }

// Pieces of experience are never rare, whatever their quality.
bool isRare(const SignetRecord& piece) {
  return !piece.isExp() &&
         getPieceConfig(piece.id)["Quality"].asInt() >= DataReader::getConfigValue("Signet_RareQuality").asInt();
}

Preview previewStrengthening(std::string_view pieceId, int level, int64_t curExp, std::span<const SignetRecord> eaten) {
  const int maxLevel = getMaxLevel(pieceId);
  Preview preview{.level = level, .expLeft = curExp};
  // At the top nothing is eaten: the chosen experience and the gold stay 0, and `curExp` comes
  // back as it was.
  if (level >= maxLevel) return preview;
  for (const SignetRecord& piece : eaten) preview.chosenExp += getYield(piece);
  preview.expLeft += preview.chosenExp;
  // With 50 gathered, 250 eaten and steps of 100 and 150, the piece rises two levels and keeps 50,
  // if the next step needs more. At the maximum level the loop ends and the surplus stays in
  // `expLeft`.
  for (; preview.level < maxLevel && preview.expLeft >= getNextExp(pieceId, preview.level); ++preview.level) {
    preview.expLeft -= getNextExp(pieceId, preview.level);
    preview.gold += getNextGold(pieceId, preview.level);
  }
  return preview;
}

std::string toSlotKey(int position) { return "Slot" + std::to_string(position); }

// The weakest slot decides, and an empty one brings the lowest level down to 0. With five pieces
// at level 5, one at 3, and conditions of 3, 4 and 5, the chord is 1.
int findChord(const Value& school, const Value& slots) {
  int64_t lowest = INT32_MAX;
  for (int position = 1; position <= kSLOTMAXNUM; ++position)
    lowest = std::min(lowest, slots[toSlotKey(position)]["schoolSignetPiece"]["level"].asInt());
  return static_cast<int>(std::ranges::count_if(
      school["ResonanceCondition"].items(), [=](const Value& wanted) { return wanted["level"].asInt() <= lowest; }));
}

double getResonanceRate(const Value& school, int chord) {
  return chord > 0 ? school["ResonanceRate"][chord - 1].asNumber() : 0;
}

int getAwakePlayerLevel(int awakeLevel) {
  return DataReader::getConfigValue("SignetAwakeUnlockLv")[awakeLevel].asInt32();
}

// The number of awakenings done is the index of the next one, so 0 reads the first.
const Value& getAwakeConfig(const Value& school, int awakeLevel) {
  return DataReader::getRecordById("NewSignetAwake", school["SignetAwake"][awakeLevel].text());
}

Value getAwakeCosts(const Value& school, int awakeLevel) {
  Value costs = Value::list();
  for (const Value& cost : getAwakeConfig(school, awakeLevel)["SignetAwakeConsume"].items())
    costs.add(Value::map({{"id", cost["ItemId"]}, {"amount", cost["amount"]}}));
  return costs;
}

}  // namespace ImprintRules
