#include "qel/gameplay/challenges/tower/view/climb/TowerResultMediators.h"

#include <cmath>

#include "qel/base/text/Strings.h"
#include "qel/gameplay/challenges/tower/controller/TowerSystem.h"

BattleReport TowerWinMediator::makeContent(const Value& data) {
  BattleReport report = BattleResultMediator::makeContent(data);
  const int stars = data["data"]["star"].asInt32();
  report.hasWon = true;
  for (int star = 1; star <= TowerRules::kMostStars; ++star)
    report.stars.push_back({Strings::get("Tower_Win_Star" + std::to_string(star)), star <= stars});
  const int toSpend = stars * TowerSystem::getTowerStarMulti(data["difficulty"].asInt32());
  report.changes = {{.name = Strings::get("Tower_Score"), .after = "+" + data["data"]["score"].asText()},
                    {.name = Strings::get("Tower_Win_Stars"), .after = "+" + std::to_string(toSpend)}};
  return report;
}

BattleReport TowerLoseMediator::makeContent(const Value& data) {
  BattleReport report = BattleResultMediator::makeContent(data);
  report.changes = {
      {.name = Strings::get("Tower_Lose_Fallen"), .after = data["data"]["fallen"].asText(), .isWorse = true}};
  report.note = Strings::get("Tower_Lose_Note");
  if (const Value& enemy = data["data"]["rivalInfo"]) {
    const auto left = static_cast<float>(TowerEnemy::fromServer(enemy).health);
    report.meter = {Strings::get("Tower_Lose_Enemy"), Value(std::ceil(left * 100)).asText() + "%", 1, left};
  }
  return report;
}
