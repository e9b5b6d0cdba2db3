#include "foundation/Json.h"
#include "qel/base/game/QelGame.h"
#include "qel/gameplay/challenges/teamBattle/controller/TeamBattleSystem.h"
#include "qel/gameplay/challenges/teamBattle/model/TeamBattle.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/rules/challenge/TeamBattleRules.h"
#include "tests/everything/ViewSamples.h"
#include "vosk/Injector.h"

namespace {

// Puts the veteran into a team, as an answer of the server would.
Value joinSampleTeam(QelGame& game) {
  Value members = parseJson(R"({"lender":{"index":2,"heroId":"H039","quality":30,"heroCombat":4210,"level":52,
      "nickName":"Marlowe of the Docks","isLent":true,"hero":{"id":"H039","level":52,"star":3,"quality":30,"combat":4210}}})");
  const std::string rid = game.getInjector()->getInstance<DevelopSystem>()->getPlayer()->getRid();
  members.set(rid, parseJson(R"({"index":1,"heroId":"H001","quality":41,"heroCombat":5630})"));
  auto& model = const_cast<TeamBattle&>(game.getInjector()->getInstance<TeamBattleSystem>()->getTeamBattle());
  model.synchronize(
      Value::map({{"rivals", Value::list({"Rival_H053", "Rival_H033", "Rival_H107"})},
                  {"teamInfo", Value::map({{"captainId", rid}, {"rivalId", "Rival_H107"}, {"players", members}})}}));
  model.syncPlayerInfo(Value::map({{"tBPTeamInfo", Value::map({{"passStages", 1}})}}));
  model.syncInviteList(parseJson(R"([
      {"rid":"lender","nickName":"Marlowe of the Docks","level":52,"assheroInfo":{"H039":["H039",52,3,30,4210]}},
      {"rid":"ida","nickName":"Ida","level":61,"assheroInfo":{"H007":["H007",60,4,41,5120]}},
      {"rid":"tom","nickName":"Tom","level":5,"assheroInfo":{"H001":["H001",5,2,10,1010]}}])"),
                       TBInviteType::kFriend);
  model.syncInviteListCount(Value::map({{"totalCount", 3}, {"onlineCount", 2}}), TBInviteType::kFriend);
  return Value::map();
}

const ViewSample kCoopRivals("teamBattleDifficultyView", joinSampleTeam);
const ViewSample kCoopLobby("teamBattlePrepareView", joinSampleTeam);
const ViewSample kCoopBoard("teamBattleEmbattleView", joinSampleTeam);
const ViewSample kCoopBuffs("teamBattleBuffView", joinSampleTeam);
const ViewSample kCoopInvite("teamBattleInviteView", joinSampleTeam);
const ViewSample kCoopWin("teamBattleWinView", joinSampleTeam);
const ViewSample kCoopHeroes("teamBattleHeroView", Value(true));

const ViewSample kForgePoints("EquipStageDifficultyView", Value::map({{"stageId", "StageEquip_SECT4"}}));
const ViewSample kForgeWin("EquipStageBattleWinView",
                           parseJson(R"({"pointId":"Forge_SECT4_3","tabType":"StageEquip_SECT4",
    "rewards":[{"code":"E011","amount":1},{"code":"IM_EquipAlloy","amount":6},{"code":"IR_Equip","amount":30}]})"));
const ViewSample kForgeDefeat("EquipStageBattleLoseView", Value::map({{"tabType", "StageEquip_SECT4"}}));
const ViewSample kSpecialHeroes("SpStageShowHeroView", Value("Exp"));
const ViewSample kPuzzleBoard("StagePracticeEmbattleView", Value::map({{"pointId", "Puzzle3"}}));
const ViewSample kSecretBoard("SecretStageEmbattleView", Value::map({{"secretMapId", "2"}, {"pointId", "Star_2_5"}}));
const ViewSample kSecretRecords("SecretStageRecordView", parseJson(R"({"mapId":"2","records":[
    {"reportId":"1","pointId":"Star_2_1","playerName":"Marlowe of the Docks","combat":12840,
     "team":{"waves":[{"2":"H003","4":"H001"}],"sub":{"1":"H006"}},
     "heros":{"H001":{"id":"H001","level":25},"H003":{"id":"H003","level":24},"H006":{"id":"H006","level":20}}},
    {"reportId":"2","pointId":"Star_2_5","playerName":"Ida"}]})"));

}  // namespace
