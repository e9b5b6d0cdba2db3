#include "foundation/Json.h"
#include "tests/everything/ViewSamples.h"

namespace {

Value makeEntrantCard(QelGame&) {
  Value player = parseJson(R"({"rid":"r1","nickname":"PaperPebble","level":72,"headId":"H003","combatSum":93127,
                               "clubName":"Old Harbour","winCount":8,"loseCount":3})");
  const Value heroes = parseJson(R"([["H001",72,5,12],["H003",72,5,12],["H006",70,4,11]])");
  for (int round = 1; round <= 10; ++round)
    player.edit("firstTeam")
        .set(std::to_string(round),
             Value::map({{"heroes", Value::list({heroes[round % 3]})}, {"win", round % 4 ? 1 : 0}}));
  player.edit("finalTeam").set("1", Value::map({{"heroes", heroes}, {"win", 0}}));
  return Value::map({{"zyvPlayer", player}});
}

const ViewSample kZyvFirstCard("ZyvFristPlayInfoView", makeEntrantCard);
const ViewSample kZyvFinalCard("ZyvFinalPlayInfoView", makeEntrantCard);
const ViewSample kZyvBoxes("ZyvFightOnekeyRewardView", parseJson(R"({"serverData":{
    "1":[{"code":"IR_ZYV","amount":20},{"code":"IR_Gold","amount":2000}],"11":[{"code":"IR_ZYV","amount":24}]}})"));

}  // namespace
