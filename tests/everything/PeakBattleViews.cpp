#include "foundation/Json.h"
#include "qel/gameplay/player/playerInfo/model/PlayerShowInfo.h"
#include "tests/everything/ViewSamples.h"

namespace {

const ViewSample kPeakResult("PeakBattleResultView", parseJson(R"({"isWin":true,"finalScore":285,"changeScore":35,
  "winScore":20,"winningStreak":5,"weakBeatWinScore":10,
  "reward":[{"code":"IR_Gold","amount":1500},{"code":"IR_ClubArena","amount":3}]})"));

const ViewSample kPeakTeam("PeakBattleTeamView", [](QelGame&) {
  Value data = parseJson(R"({"battleField":6,"battleId":"Battle_Peak","initPower":3,"selfCombat":55020,
    "displayer":{"rid":"7","nickname":"BambooPebble","headImg":"H003","level":61,"combat":56100,"score":310},
    "teamInfo":{"teamInfo":{"waves":[{"2":"H003","4":"H001"}],"combat":20400},
                "heroInfo":{"H003":["H003",60,4,40],"H001":["H001",58,4,40]}}})");
  const auto record = make<PlayerShowPeakBattleInfo>();
  record->sync(data);
  return data.set("record", record);
});

}  // namespace
