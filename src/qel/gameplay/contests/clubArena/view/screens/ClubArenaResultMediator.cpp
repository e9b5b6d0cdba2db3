#include "qel/gameplay/contests/clubArena/view/screens/ClubArenaResultMediator.h"

#include "qel/base/text/Strings.h"
#include "qel/gameplay/contests/clubArena/ClubArenaEvents.h"
#include "qel/gameplay/contests/clubArena/controller/ClubArenaSystem.h"
#include "qel/gameplay/contests/clubArena/view/ClubArenaParts.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"

namespace {

BattleReport::Rival describeThemeSide(const Value& info) {
  return {ClubArenaSystem::getNewNickName(info["nickname"].text(), info["rid"].text()),
          Strings::get("Arena_Combat", {{"combat", info["combat"].asInt()}}),
          Value::map({{"id", info["headImg"]}, {"frameId", info["headFrame"]}, {"level", info["level"]}})};
}

}  // namespace

BattleReport ClubArenaResultMediator::makeContent(const Value& data) {
  const bool hasDefended = data["defenderInfo"]["rid"] == _developSystem->getPlayer()->getRid();
  const int64_t rank = data[hasDefended ? "defenderRankResult" : "attackerRankResult"].asInt(),
                raise = data["attackerRankRaise"].asInt() * (hasDefended ? -1 : 1);
  const int64_t before = !hasDefended && data["isFirstRank"].isOn() ? 0 : rank + raise;
  BattleReport report{
      .hasWon = data["isWin"].isOn(),
      .own = describeThemeSide(data[hasDefended ? "defenderInfo" : "attackerInfo"]),
      .rival = describeThemeSide(data[hasDefended ? "attackerInfo" : "defenderInfo"]),
      .changes = {{Strings::get("ClubArena_ClubRank"), raise == 0 ? "" : ClubArenaParts::describeRank(before),
                   ClubArenaParts::describeRank(rank), raise < 0}},
      .rewards = hasDefended ? Value() : data["reward"],
      .wayBack = Value::map({{"viewName", "ClubArenaView"},
                             {"fromClubArenaResultView", true},
                             {"themeId", data["themeId"]},
                             {"from", data["from"]}})};
  if (data["from"] == ClubArenaBattleEnterType::kQuickPk)
    report.onClose = [this] { dispatch(Event(EVT_CLUBARENA_THEME_QUICKBATTLE_SUCCESS)); };
  return report;
}
