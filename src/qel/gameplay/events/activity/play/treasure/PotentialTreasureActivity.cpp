#include "qel/gameplay/events/activity/play/treasure/PotentialTreasureActivity.h"

#include "qel/base/config/ConfigReader.h"
#include "qel/gameplay/events/activity/play/treasure/PotentialTreasureSystem.h"
#include "vosk/Injector.h"

void PotentialTreasureActivity::synchronize(const Value& data) {
  BaseActivity::synchronize(data);
  _freeDrawTimes = data["freeDrawTimes"].asInt32(_freeDrawTimes);
  _freeEndTime = data["freeEndTime"].asInt(_freeEndTime);
  const Value& prize = data["prize"];
  if (prize) _prize.reset();
  if (!prize.empty())
    _prize = Prize{prize["reward"], prize["weekDay"].asInt32(), prize["layer"].asInt32(1), prize["isDoubled"].isOn()};
}

const Value& PotentialTreasureActivity::getCurrentConfig(int weekDay) const {
  return ConfigReader::requireRecordById("PotentialTreasure", getActivityConfig()["week"][weekDay].text());
}

std::optional<int64_t> PotentialTreasureActivity::getCostOf(std::string_view list) const {
  if (!_prize || _prize->isDoubled) return {};
  const Value& cost = getActivityConfig()[list][_prize->layer - 1];
  return cost ? std::optional(cost.asInt()) : std::nullopt;
}

bool PotentialTreasureActivity::hasRedPoint() const {
  return getInjector()->getInstance<PotentialTreasureSystem>()->hasRedPoint(_id);
}
