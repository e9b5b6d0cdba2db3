/*
 * Keeps which points the player has won and which teams they have saved for maps, and answers the
 * screens from this and the config tables. Both are written in syncDiff alone; the requests change
 * neither of them, so a screen sees a new state only once the data has come in. A battle starts
 * with a request, goes through BattleRoad with a plan made from the battle's data, and ends with a
 * summary sent to the server. The static getters read config only.
 */
#include "qel/gameplay/challenges/secretStage/controller/SecretStageSystem.h"

#include "qel/assets/Shorthand.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/battle/session/challenge/SecretBattleSession.h"
#include "qel/gameplay/challenges/secretStage/service/SecretStageService.h"
#include "qel/gameplay/heroes/hero/team/TeamBook.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/gameplay/player/setting/model/SettingModel.h"
#include "qel/gameplay/shared/battle/BattleGate.h"
#include "qel/gameplay/shared/battle/BattleReplay.h"
#include "qel/gameplay/shared/battle/BattleRoad.h"
#include "qel/gameplay/shared/battle/ModeBattle.h"
#include "qel/gameplay/shared/entries/ChallengeHub.h"
#include "qel/rules/challenge/SecretStageRules.h"
#include "qel/rules/heroes/TeamRules.h"

namespace {

const Value& getSecretPoint(std::string_view pointId) {
  return ConfigReader::requireRecordById("StageStarPoint", pointId);
}

// The way back carries the map of the point, so that the screen opens again on that map and not on
// the one it would choose by itself.
BattlePlace makeSecretPlace(const std::string& pointId) {
  const Value& point = getSecretPoint(pointId);
  const Value shown = Value::map({{"mapId", SecretStageRules::findMapOf(pointId)["Id"]}});
  return {SettingBattleTypes::kSecretStage, point["StageBattleConfig"].asText(), point["Background"].asText(),
          ChallengeHub::getWayBack("SecretStageView", shown)};
}

}  // namespace

void SecretStageSystem::userInject() {
  ChallengeHub::link(*this, "SecretStageView");
  // The condition reads _passed each time it is asked, so later wins count without registering it
  // again.
  _systemKeeper->registerCondition("STARSTAGE", whileAlive([this](const Value& mapId) {
                                     return SecretStageRules::isMapPassed(_passed, mapId.asText());
                                   }));
}

std::string SecretStageSystem::getMapName(std::string_view mapId) {
  return Strings::get(ConfigReader::getDataByNameIdAndKey("StageStarMap", mapId, "Name").text());
}

// The team's size is the sum of the other two numbers: 5 places and 2 substitutes give {7, 5, 2},
// in the order of the fields.
SecretStageSystem::Matrix SecretStageSystem::getBattleMatrix(std::string_view pointId) {
  const Value& matrix = ConfigReader::requireRecordById("BattleMatrix", getSecretPoint(pointId)["BattleMatrix"].text());
  const int places = matrix["BattleField"].asInt32(), substitutes = matrix["Substitution"].asInt32();
  return {places + substitutes, places, substitutes};
}

std::string SecretStageSystem::getEnemyName(std::string_view pointId) {
  return Strings::get(getSecretPoint(pointId)["EnemyName"].text());
}

// Each army of the point becomes a wave, and each entry puts its enemy on as many positions as its
// "amount" says, or on one if it gives none. An amount of 2 with "pos" [1, 3] fills positions 1
// and 3 with the same icon data.
SecretStageSystem::Enemies SecretStageSystem::getPointEnemy(std::string_view pointId) {
  Enemies waves;
  for (const Value& armyId : getSecretPoint(pointId)["StageArmy"].items()) {
    // The number is worked out before the wave is inserted, so the first army gets 1 and the next
    // one 2.
    auto& wave = waves[static_cast<int>(waves.size()) + 1];
    for (const Value& entry : ConfigReader::getDataByNameIdAndKey("StageStarArmy", armyId.text(), "enemies").items()) {
      const Value& enemy = ConfigReader::requireRecordById("StageStarEnemy", entry["id"].text());
      for (int i = 0; i < entry["amount"].asInt32(1); ++i)
        wave[entry["pos"][i].asInt32()] =
            Value::map({{"id", enemy["InheritFlags"]}, {"modelId", enemy["BattleModel"]}});
    }
  }
  return waves;
}

bool SecretStageSystem::isMapOpen(const Value& map) const {
  return SecretStageRules::isMapOpen(_passed, _developSystem->getPlayer()->getLevel(), map);
}

bool SecretStageSystem::isPointOpen(std::string_view pointId) const {
  return SecretStageRules::isPointOpen(_passed, _developSystem->getPlayer()->getLevel(), pointId);
}

// Walks the whole table and keeps the last hit, so a closed point in between doesn't end the
// search. If no point is open, the table's first one stands, which is why the table must not be
// empty.
std::string SecretStageSystem::getCurrentPointId() const {
  const auto points = ConfigReader::getDataTable("StageStarPoint").entries();
  std::string current = points.front().key;
  for (const auto& [id, point] : points)
    if (isPointOpen(id)) current = id;
  return current;
}

Value SecretStageSystem::getTeam(std::string_view mapId) const {
  return _teams.has(mapId) ? _teams[mapId] : _developSystem->getTeamBook()->getTeam(TeamType::kMain)->getData();
}

// The callback waits for the answer, so a screen that closes in it doesn't do so before the team
// is saved.
void SecretStageSystem::requestTeamUp(const std::string& mapId, const Value& team, Callback<void()> callback) {
  _service->requestTeamUp(Value::map({{"mapId", mapId}, {"team", team}}), true, onSuccess([this, callback] {
                            ui::toast(*this, "Team_Saved");
                            callback();
                          }));
}

void SecretStageSystem::requestAutoTeamUp(const std::string& mapId, Callback<void()> callback) {
  _service->requestAutoTeamUp(Value::map({{"mapId", mapId}}), true, onSuccess(callback));
}

void SecretStageSystem::requestEnterBattle(const std::string& pointId) {
  const Value params = Value::map({{"pointId", pointId}});
  // Whether the battle can be skipped is settled as the plan is made, so a first win doesn't count
  // for its own battle. This method doesn't test whether the point is open; the screens do that.
  const auto makePlan = [=, this](const Value& battle) {
    BattlePlan plan{.session = make<SecretBattleSession>(battle),
                    .place = makeSecretPlace(pointId),
                    .canSkip = isPointPassed(pointId)};
    plan.requestFinish = [=, this](Value summary, ResponseCallback answered) {
      // The server makes its own records of the battle.
      summary.erase("records");
      // The enter request uses params too, so the result goes into a copy of it.
      _service->requestFinishBattle(Value(params).set("resultData", summary), true, answered);
    };
    return plan;
  };
  BattleRoad::enter(
      *this, [=, this](ResponseCallback answered) { _service->requestEnterBattle(params, true, answered); }, makePlan);
}

void SecretStageSystem::requestPassRecord(const std::string& mapId) {
  // The popup shows the map's name as well, so the id goes along with the records.
  _service->requestPassRecord(
      Value::map({{"mapId", mapId}}), true, onSuccess([this, mapId](const Value& data) {
        dispatch(PopupEvent("SecretStageRecordView", Value::map({{"mapId", mapId}, {"records", data["records"]}})));
      }));
}

void SecretStageSystem::requestPlayReport(const std::string& reportId, const std::string& pointId) {
  // This comes before the request, so that no report is fetched when a battle can't begin.
  if (!mayBeginBattle(*this)) return;
  const auto play = [this, pointId](const Value& report) {
    BattleReplay::start(*this, {.courses = report["courses"], .place = makeSecretPlace(pointId)});
  };
  _service->requestPlayReport(Value::map({{"reportId", reportId}, {"pointId", pointId}}), true, onSuccess(play));
}

// When the feature is locked, the screen isn't opened and the caller learns it from the false.
bool SecretStageSystem::tryEnter(const Value& data, const Callback<void(Value)>& gotoView) {
  if (!ChallengeHub::checkUnlocked(*this, "StageStar_System")) return false;
  ChallengeHub::open(*this, "SecretStageView", data, gotoView);
  return true;
}

void SecretStageSystem::describeEntry(std::string_view, EntryState& state) {
  state.status = Strings::get(
      "StageStar_Progress", {{"passed", _passed.size()}, {"all", ConfigReader::getDataTable("StageStarPoint").size()}});
}

// Merges by key: what the data doesn't mention stays, and a team that comes again replaces the old
// one of its map. A point counts as passed as soon as its key is here, whatever its state holds.
void SecretStageSystem::syncDiff(std::string_view, const Value& data) {
  for (const auto& [pointId, state] : data["passed"].entries()) _passed.set(pointId, state);
  for (const auto& [mapId, team] : data["teams"].entries()) _teams.set(mapId, team);
}
