#include "foundation/Json.h"
#include "qel/base/game/QelGame.h"
#include "qel/gameplay/clubs/autoChess/controller/AutoChessSystem.h"
#include "qel/gameplay/clubs/battleChessPvp/controller/BattleChessPvpSystem.h"
#include "qel/gameplay/clubs/battleChessPvp/controller/BattleChessRTPVPController.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "tests/everything/ViewSamples.h"
#include "vosk/Injector.h"

namespace {

const char* const kChessSeat = R"({"stageId":6,"currency":11,"shopLevel":2,"combat":20020,
  "shop":[{"id":"Card_H004"},{"id":"Card_H018"},{"id":"Card_H047"},{"id":"Card_H006"},{"id":"Card_H023"}],
  "hand":[{"id":"Card_H006"},{"id":"Card_H042"},{"id":"Card_H105"}],
  "fight":{"1":{"id":"Card_H001","gold":true},"2":{"id":"Card_H023"},"3":{"id":"Card_H008"},"4":{"id":"Card_H033"},
           "5":{"id":"Card_H003"}}})";

Value makeChessMatch(QelGame& game) {
  Value match = Value::map({{"ip", "127.0.0.1"}, {"place", 2}, {"score", 330}, {"scoreChange", 10}});
  match.set("rewards", parseJson(R"([{"code":"IR_Club","amount":45}])"));
  int number = 0;
  for (const char* name : {"BlueCloudHawk", "AutumnSparrow", "BambooPebble", "DawnDrum"}) {
    const std::string rid = number ? name : game.getInjector()->getInstance<DevelopSystem>()->getPlayer()->getRid();
    match.edit("infos").add(Value::map({{"rid", rid},
                                        {"robotState", number},
                                        {"nickName", name},
                                        {"gradeId", std::to_string(number + 3)},
                                        {"headImg", "H00" + std::to_string(number + 1)},
                                        {"fromId", 1},
                                        {"serverName", "Dawn Harbour"}}));
    match.edit("players").add(Value::map({{"rid", rid},
                                          {"lives", std::max(0, 14 - 5 * number)},
                                          {"place", number == 3 ? 4 : 0},
                                          {"isReady", number == 1},
                                          {"slots", parseJson(kChessSeat)["fight"]}}));
    ++number;
  }
  return match;
}

const ViewSample kChessReady("BattleChessReadyView", [](QelGame& game) {
  game.getInjector()->getInstance<AutoChessSystem>()->synchronizeFight(parseJson(kChessSeat));
  return Value();
});
const ViewSample kChessFight("BattleChessFightView", parseJson(R"({"stageId":4,"power":9800,"serverData":{"win":1},
  "fightCards":[{"id":"Card_H001","gold":true},{"id":"Card_H023"},{"id":"Card_H008"},{"id":"Card_H018"},{"id":"Card_H053"}]})"));
const ViewSample kChessFlop("BattleChessBuyCardTipView", Value::map({{"costNum", 40}, {"posIndex", 5}}));
const ViewSample kChessPicker("AutoChessComposePopupView",
                              parseJson(R"({"cardData":{"id":"Card_H001","quality":1},"materialType":3})"));
const ViewSample kChessSlot("AutoChessCardListView", parseJson(R"({"slotId":1,"cardId":"Card_H002","quality":2})"));

const ViewSample kChessLoading("BattleChessPvpLoadingView", makeChessMatch);
const ViewSample kChessResult("BattleChessPvpResultView", makeChessMatch);
const ViewSample kChessMatch("BattleChessPvpFightView", [](QelGame& game) {
  Value state = makeChessMatch(game);
  state.set("phase", BattleChessPhase::kPlanning)
      .set("round", 6)
      .set("leftMs", 24000)
      .set("seat", parseJson(kChessSeat));
  const auto system = game.getInjector()->getInstance<BattleChessPvpSystem>();
  system->getBattleChessPvpModel().recordPlayerInfo(state["infos"]);
  system->getRtpvpController()->syncState(state);
  return Value();
});

}  // namespace
