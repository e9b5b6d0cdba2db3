#include "foundation/Json.h"
#include "foundation/Value.h"
#include "qel/base/game/QelGame.h"
#include "qel/gameplay/contests/wof/controller/WOFSystem.h"
#include "qel/rules/wof/WOFKinds.h"
#include "tests/everything/ViewSamples.h"
#include "tests/support/TestServer.h"
#include "vosk/Injector.h"

namespace {

WOFSystem& enterWorldMap(QelGame& game) {
  WOFSystem& system = *game.getInjector()->getInstance<WOFSystem>();
  const auto answers = std::make_shared<int>(0);
  system.requestEnterGame(WOFGameMode::kPVE, {});
  system.requestMapRange({5, 5}, {12, 12}, {});
  system.requestBattleReport([answers](const Response&) { ++*answers; });
  TestServer::travelUntil([answers] { return *answers > 0; });
  return system;
}

ViewSample::Make onTheMap(const char* json = "{}") {
  return [json](QelGame& game) {
    enterWorldMap(game);
    return parseJson(json);
  };
}

const Value kMapQuestion =
    Value::map({{"title", "Are you sure?"}, {"content", "Give up the cell (5,3)?"}, {"cancelBtn", Value::map()}});

// Parts of the map may lie under the buttons, since it can be scrolled.
const MeantSo kMapBelow("wofSingleMainView", "map.scroll.");

const ViewSample kMapSamples[] = {
    {"wofAreaUnlockSelectView", onTheMap()},
    {"wofBattleReportView", onTheMap()},
    {"wofCancelCureView", kMapQuestion},
    {"wofCancelTechView", kMapQuestion},
    {"wofChangeTeamMembersView", onTheMap()},
    {"wofCreateFortView", onTheMap(R"({"destLogic":[5,3]})")},
    {"wofCureMembersAtOnceView", onTheMap(R"({"teamIndex":2})")},
    {"wofCureTeamMembersView", onTheMap(R"({"teamIndex":2})")},
    {"wofGiveUpGridView", kMapQuestion},
    {"wofOneStrNoticeView", kMapQuestion},
    {"wofPowerMainView", onTheMap()},
    {"wofSingleMainView", onTheMap()},
    {"wofStartOffConfirmView", onTheMap(R"({"startOffType":1,"teamIndex":1,"srcLogic":[6,4],"target":[7,4]})")},
    {"wofTeamView", onTheMap()},
    {"wofTechsListView", onTheMap()},
    {"wofUpTechInfoView", ViewSample::Make([](QelGame& game) -> Value {
       return enterWorldMap(game).getCurrentWOFGame().getWOFPlayer().getTechsMap().getTechItemById("Attack");
     })},
};

}  // namespace
