#include "qel/gameplay/clubs/autoChess/model/AutoChess.h"

#include "qel/base/config/ConfigReader.h"

void AutoChess::synchronize(const Value& data) {
  for (const auto& [id, card] : data["fightCardLib"]["cards"].entries()) _cardsMap[id].synchronize(card);
  for (const auto& [id, card] : data["fightCardLib"]["cardsUsing"].entries()) _usingCardsMap[id].synchronize(card);
  for (const auto& [slotId, field] : data["fightCardTable"]["fields"].entries())
    _deskMap[Value(slotId).asInt32()].synchronize(field);
}

AutoChessCardDesk AutoChess::getDesk(int slotId) const {
  const auto found = _deskMap.find(slotId);
  return found == _deskMap.end() ? AutoChessCardDesk() : found->second;
}

CardEntries AutoChess::listFreeCopies() const {
  CardEntries entries;
  for (const auto& [id, card] : _cardsMap) {
    const ChessCardInfo* info = ChessCardInfo::find(id);
    const int order = ConfigReader::getDataByNameIdAndKey("AutoChessLib", id, "ShowOrder").asInt32();
    for (const auto& [quality, count] : card.getQualities())
      if (info && count > 0) entries.push_back({info, quality, count, order});
  }
  return entries;
}
