#include "qel/gameplay/clubs/autoChess/model/AutoChessFight.h"

#include "qel/rules/autoChess/ChessRun.h"

void AutoChessFight::synchronize(const Value& data) {
  _seat.synchronize(data);
  _combat = data["combat"].asInt(_combat);
  _bestStage = data["bestStage"].asInt32(_bestStage);
  _freeTimes = data["freeTimes"].asInt32(_freeTimes);
  _challengeTimes = data["challengeTimes"].asInt32(_challengeTimes);
  _flopCount = data["flopCount"].asInt32(_flopCount);
  if (data["inGame"]) _inGame = data["inGame"].isOn();
  if (data["hasFlops"]) _hasFlops = data["hasFlops"].isOn();
}

// Sets deleted fields to 0, false or empty, but the stage to 1. If the data names single slots of `fight`, empties only
// those.
void AutoChessFight::syncDelFight(const Value& data) {
  Value cleared = Value::map();
  for (const auto& [key, deleted] : data.entries()) cleared.set(key, 0);
  if (data["fight"].isMap()) {
    cleared.set("fight", writeChessSlots(_seat.getSlots()));
    for (const auto& [slot, deleted] : data["fight"].entries()) cleared.edit("fight").erase(slot);
  }
  synchronize(cleared);
}

std::optional<int64_t> AutoChessFight::getNextFlopPrice() const {
  return _hasFlops ? ChessRun::getFlopPrice(_flopCount) : std::nullopt;
}
