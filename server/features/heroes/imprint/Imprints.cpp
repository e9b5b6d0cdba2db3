#include "server/features/heroes/imprint/Imprints.h"

#include <algorithm>

#include "database/DataReader.h"
#include "server/core/Call.h"

namespace {

void completeSchool(Value& school, const Value& config, int playerLevel) {
  Value& slots = school.edit("schoolSignetSlots");
  for (int position = 1; position <= kSLOTMAXNUM; ++position) {
    const Value& wanted =
        DataReader::getDataByNameIdAndKey("NewSignetSlot", config["Slot"][position - 1], "UnlockLevel");
    Value& slot = slots.edit(ImprintRules::toSlotKey(position));
    slot.set("status", slot.has("schoolSignetPiece")   ? ImprintPointState::kHasInlay
                       : playerLevel >= wanted.asInt() ? ImprintPointState::kCanInlay
                                                       : ImprintPointState::kLock);
  }
  const int chord = ImprintRules::findChord(config, slots);
  school.set("chord", chord).set("status", SchoolLockState::kUnLock).set("awakeLevel", school["awakeLevel"].asInt());
}

}  // namespace

int64_t Imprints::getRoom(const Record& player) {
  const Value imprint = player["schoolImprint"];
  const auto held = static_cast<int64_t>(imprint["bag"].size() + imprint["expBag"].size());
  return DataReader::getConfigValue("Signet_BagSize").asInt() - held;
}

SignetRecord Imprints::makePiece(Record& player, std::string_view pieceId, int level) {
  const Value& config = DataReader::requireRecordById("NewSignetPiece", pieceId);
  return {.uid = std::to_string(player.add("schoolImprint.lastUid", 1)),
          .id = std::string(pieceId),
          .signetPieceType = config["Type"].asText(),
          .level = std::clamp(level, 1, config["MaxLevel"].asInt32())};
}

void Imprints::putIntoBag(Record& player, const SignetRecord& piece) {
  player.set({"schoolImprint", piece.isExp() ? "expBag" : "bag", piece.uid}, piece.toServer());
}

SignetRecord Imprints::takeFromBag(Record& player, std::string_view uid) {
  for (const char* bag : {"bag", "expBag"})
    if (const Value piece = player["schoolImprint"][bag][uid]) {
      player.erase({"schoolImprint", bag, uid});
      return SignetRecord::fromServer(piece);
    }
  throw Refusal{kNoSuchPiece};
}

Value Imprints::completeSchools(Value schools, int playerLevel) {
  for (const auto& [id, config] : DataReader::getDataTable("NewSignetMain").entries())
    if (playerLevel >= config["UnlockLevel"].asInt()) completeSchool(schools.edit(id), config, playerLevel);
  return schools;
}

void Imprints::renew(Record& player) {
  const Value schools = completeSchools(player["schoolImprint"]["schools"], player["level"].asInt32());
  for (const auto& [id, school] : schools.entries()) player.update({"schoolImprint", "schools", id}, school);
}
