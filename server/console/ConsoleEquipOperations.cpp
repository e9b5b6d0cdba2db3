#include <tuple>

#include "database/DataReader.h"
#include "qel/rules/equip/EquipPrototype.h"
#include "server/console/ConsoleCommand.h"
#include "server/core/Operations.h"
#include "server/features/heroes/equip/Equips.h"
#include "server/features/heroes/hero/Heroes.h"

namespace {

// The table has a price for each step to the next level, so the top level is one more than its rows.
int getTopPieceLevel() { return static_cast<int>(DataReader::getDataTable("EquipLevel").size()) + 1; }

std::string requireOwnHero(const ConsoleCommand& command) {
  const std::string heroId = command.find("HeroBase", "heroId")["Id"].asText();
  command.requireNow(Heroes::owns(command.player, heroId), "You don't own " + heroId);
  return heroId;
}

void raisePiece(Record& player, const std::string& uid, int level) {
  Equips::raiseTo(player, uid, level, Equips::requirePiece(player, uid)["star"].asInt32());
}

std::string addEveryPiece(ConsoleCommand& command) {
  const Value& kinds = DataReader::getDataTable("EquipBase");
  for (const auto& [id, kind] : kinds.entries()) Equips::add(command.player, id);
  return StringFormat("{} pieces", kinds.size());
}

std::string addOnePiece(ConsoleCommand& command) {
  return "Its uid is " + Equips::add(command.player, command.find("EquipBase", "equipId")["Id"].text());
}

// Returns the best piece for the position that no other hero wears, or "" if there is none.
std::string findBestPiece(const Record& player, const std::string& heroId, int position) {
  std::string best;
  std::tuple<int, int64_t, int64_t> most;
  const Value pieces = player["develop"]["equips"];
  for (const auto& [uid, piece] : pieces.entries()) {
    const EquipPrototype* kind = EquipPrototype::find(piece["id"].text());
    if (!kind || kind->getPosition() != position || !kind->canWearByHero(heroId)) continue;
    const std::tuple worth(kind->getRarity(), piece["star"].asInt(), piece["level"].asInt());
    if (worth <= most || (piece["owner"].isOn() && piece["owner"] != heroId)) continue;
    most = worth;
    best = uid;
  }
  return best;
}

std::string wearBestPieces(ConsoleCommand& command) {
  const std::string heroId = requireOwnHero(command);
  int worn = 0;
  for (const int position : HeroEquipType::kAll) {
    const std::string uid = findBestPiece(command.player, heroId, position);
    if (uid.empty()) continue;
    if (uid != Equips::getWornUid(command.player, heroId, position)) Equips::wear(command.player, heroId, uid);
    ++worn;
  }
  return StringFormat("{} wears {} pieces", heroId, worn);
}

std::string raiseWornPieces(ConsoleCommand& command) {
  const std::string heroId = requireOwnHero(command);
  for (const int position : HeroEquipType::kAll)
    if (const std::string uid = Equips::getWornUid(command.player, heroId, position); !uid.empty())
      raisePiece(command.player, uid, getTopPieceLevel());
  return "What " + heroId + " wears is at its cap";
}

std::string raiseAllPieces(ConsoleCommand& command) {
  const auto level = static_cast<int>(command.number("level", 1, getTopPieceLevel()));
  const Value pieces = command.player["develop"]["equips"];
  for (const auto& [uid, piece] : pieces.entries())
    if (piece["level"].asInt() < level) raisePiece(command.player, uid, level);
  return StringFormat("{} pieces have level {}, or their cap", pieces.size(), level);
}

}  // namespace

extern const Operations kConsoleEquipOperations = Operations()
                                                      .on(ConsoleCommand::kRun, 242, addEveryPiece)
                                                      .on(ConsoleCommand::kRun, 243, wearBestPieces)
                                                      .on(ConsoleCommand::kRun, 244, raiseWornPieces)
                                                      .on(ConsoleCommand::kRun, 245, raiseAllPieces)
                                                      .on(ConsoleCommand::kRun, 246, addOnePiece);
