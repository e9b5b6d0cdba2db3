// The chess cards that a player owns. "fightCardLib" counts copies by card and quality: the free ones in `cards`, those
// on the card table in `cardsUsing`. "fightCardTable.fields" has {id, quality} for each slot. The game never drops an
// entry of these by itself, so a card that is used up keeps the count 0, and an empty slot the id "".

#include "database/DataReader.h"
#include "foundation/Lots.h"
#include "qel/rules/RankType.h"
#include "qel/rules/autoChess/CardLibraryRules.h"
#include "qel/rules/autoChess/ChessCard.h"
#include "server/features/clubs/autoChess/ChessRefusal.h"
#include "server/player/Payout.h"
#include "server/player/Shares.h"
#include "server/world/Board.h"
#include "server/world/Townsfolk.h"

namespace {

constexpr std::string_view kFreeCopies = "cards", kUsedCopies = "cardsUsing";

// Adds copies of a card, or takes some if `count` is negative. Refuses the call if the player has too few.
void addCopies(Record& player, std::string_view shelf, const std::string& cardId, int64_t quality, int64_t count) {
  player.update({"fightCardLib", shelf, cardId, "id"}, cardId);
  const int64_t left = player.add({"fightCardLib", shelf, cardId, "qualities", std::to_string(quality)}, count);
  refuseUnless(left >= 0, ChessProblem::kNoFreeCopy);
}

void keepGivenCard(Record& player, const Value& reward) {
  if (const ChessCardInfo* card = ChessCardInfo::find(reward["code"].text()))
    addCopies(player, kFreeCopies, card->id, 1, reward["amount"].asInt());
}

Value composeCard(Call& call) {
  const std::string cardId = call.record("AutoChessLib", "cardId")["Id"].asText();
  const auto quality = static_cast<int>(call.integer("quality", 2, CardLibraryRules::maxQuality));
  const Value& materials = call.map("materials", 3);
  for (const auto type :
       {ComposeMaterialType::kSelectId, ComposeMaterialType::kSameId, ComposeMaterialType::kSameStar}) {
    const Value& material = materials[Value(type).asText()];
    const std::string materialId = material["consumeCardId"].asText();
    const int materialQuality = material["consumeCardQuality"].asInt32();
    refuseUnless(CardLibraryRules::isMaterial(type, materialId, materialQuality, cardId, quality),
                 ChessProblem::kWrongMaterials);
    addCopies(call.player, kFreeCopies, materialId, materialQuality, -1);
  }
  addCopies(call.player, kFreeCopies, cardId, quality, 1);
  return Value::map({{"cardId", cardId}, {"cardQuality", quality}});
}

// ---- The card table

Value getTableFields(const Record& player) { return player["fightCardTable"]["fields"]; }

void rankCardTable(Record& player) {
  const Value fields = getTableFields(player);
  int64_t power = 0;
  for (const auto& [slotId, field] : fields.entries())
    power += CardLibraryRules::getPower(field["id"].text(), field["quality"].asInt32());
  Board board(player.getServer(), RankType::kAutoChessCombat);
  if (power > 0) return board.set(player.getId(), {power});
  board.remove(player.getId());
}

void setTableField(Record& player, const std::string& slotId, const std::string& cardId, int64_t quality) {
  player.set({"fightCardTable", "fields", slotId},
             Value::map({{"slotId", slotId}, {"id", cardId}, {"quality", quality}}));
}

void emptyTableSlot(Record& player, const std::string& slotId) {
  const Value field = getTableFields(player)[slotId];
  if (!field["id"].isOn()) return;
  addCopies(player, kUsedCopies, field["id"].asText(), field["quality"].asInt(), -1);
  addCopies(player, kFreeCopies, field["id"].asText(), field["quality"].asInt(), 1);
  setTableField(player, slotId, "", 0);
}

// Puts a card into a slot. A card stands in one slot only, so a copy in another slot leaves the table, whatever its
// quality.
void putOnTable(Record& player, const std::string& slotId, const std::string& cardId, int64_t quality) {
  addCopies(player, kFreeCopies, cardId, quality, -1);
  const Value fields = getTableFields(player);
  for (const auto& [otherId, field] : fields.entries())
    if (otherId == slotId || field["id"] == cardId) emptyTableSlot(player, otherId);
  addCopies(player, kUsedCopies, cardId, quality, 1);
  setTableField(player, slotId, cardId, quality);
  rankCardTable(player);
}

std::string readOpenSlot(Call& call) {
  const Value& slot = call.record("AutoChessDesk", "slotId");
  refuseUnless(call.player["level"].asInt() >= slot["Level"].asInt(), ChessProblem::kSlotClosed);
  return slot["Id"].asText();
}

Value insertTableCard(Call& call) {
  const std::string slotId = readOpenSlot(call);
  putOnTable(call.player, slotId, call.record("AutoChessLib", "cardId")["Id"].asText(),
             call.integer("quality", 1, CardLibraryRules::maxQuality));
  return {};
}

Value unsetTableCard(Call& call) {
  const std::string slotId = readOpenSlot(call);
  refuseUnless(getTableFields(call.player)[slotId]["id"].isOn(), ChessProblem::kNoSuchCard);
  emptyTableSlot(call.player, slotId);
  rankCardTable(call.player);
  return {};
}

// One in five of the townsfolk collects cards, and has some that fit their level.
void rankTownsfolkTables(Board& board) {
  if (!board.needsFilling()) return;
  const auto cards = ChessCardInfo::getAll();
  for (const Townsfolk::Townsman& townsman : Townsfolk::getAll()) {
    Random random = Townsfolk::getRandom(townsman.rid, "autoChessTable");
    if (random.random(5) > 1) continue;
    int64_t power = 0;
    for (const auto& [slotId, slot] : DataReader::getDataTable("AutoChessDesk").entries())
      if (const std::string cardId = Lots::pick(cards, random).id; townsman.level >= slot["Level"].asInt())
        power += CardLibraryRules::getPower(cardId, static_cast<int>(random.random(1 + townsman.level / 30)));
    if (power > 0) board.set(townsman.rid, {power});
  }
}

// Gives the veteran some seventy copies of chess cards. Four of them have a higher quality, as if the veteran had
// composed them from others.
void giveVeteranCards(Record& veteran) {
  constexpr int kCopiesByStar[] = {4, 3, 2, 0};
  for (const ChessCardInfo& card : ChessCardInfo::getAll())
    Payout::give(veteran, Payout::one(card.id, kCopiesByStar[card.star - 1]));
  for (const char* cardId : {"Card_H005", "Card_H102"}) Payout::give(veteran, Payout::one(cardId));
  for (const auto& [cardId, quality] :
       {std::pair{"Card_H001", 5}, {"Card_H002", 2}, {"Card_H003", 3}, {"Card_H006", 2}})
    addCopies(veteran, kFreeCopies, cardId, quality, 1);
  putOnTable(veteran, "1", "Card_H002", 2);
  putOnTable(veteran, "2", "Card_H003", 3);
  putOnTable(veteran, "3", "Card_H102", 1);
}

}  // namespace

extern const Operations kCardLibraryOperations =
    Operations()
        .on(Payout::kGiven, keepGivenCard)
        .on(Board::kFill, RankType::kAutoChessCombat, rankTownsfolkTables)
        .on(Shares::kVeteran, "autoChessCards", Shares::kGrowth, giveVeteranCards)
        .lockedBy("AutoChess")
        .on(41912, composeCard)
        .on(41913, insertTableCard)
        .on(41914, unsetTableCard);
