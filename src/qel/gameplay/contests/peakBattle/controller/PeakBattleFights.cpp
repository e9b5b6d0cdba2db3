// The part of `PeakBattleSystem` that leads through one fight, from the search for a rival to the result.

#include "qel/base/config/ConfigReader.h"
#include "qel/base/server/ServerEvents.h"
#include "qel/base/view/EntryFunction.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/contests/peakBattle/controller/PeakBattleSystem.h"
#include "qel/gameplay/contests/peakBattle/service/PeakBattleService.h"
#include "qel/gameplay/heroes/hero/team/CombatSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/controller/EnergySystem.h"
#include "qel/gameplay/player/playerInfo/model/PlayerShowInfo.h"
#include "qel/gameplay/shared/battle/BattleGate.h"
#include "qel/gameplay/shared/battle/BattleReplay.h"
#include "qel/gameplay/shared/battle/BattleReport.h"

// Asks the server for a rival and turns the reply into a record for the team screen. `callFunc`
// isn't called here but handed on to that screen as `battleFunc`.
void PeakBattleSystem::requestMatching(Value::Function callFunc) {
  if (!mayBeginBattle(*this)) return;
  _peakBattleService->requestMatching(
      Value::map(), true, onSuccess([this, callFunc](const Value& data) {
        const Value& teamInfo = data["teamInfo"];
        Value displayer = data["displayer"];
        // The energy, robot mark and score lie outside `displayer` in the reply, so they are
        // copied in. The robot mark becomes 1 or 0.
        displayer.set("energyInfo", data["energyInfo"]).set("isRobot", data["robot"].isOn() ? 1 : 0);
        displayer.set("score", teamInfo["score"]);
        const auto record = make<PlayerShowPeakBattleInfo>();
        // The reply's `heroes` and `team` are passed on under the names `heroInfo` and `teamInfo`.
        record->sync(
            Value::map({{"displayer", displayer},
                        {"teamInfo", Value::map({{"heroInfo", teamInfo["heroes"]}, {"teamInfo", teamInfo["team"]}})}}));
        tryEnterTeamView(record, displayer, data["playerCombat"].asInt(), callFunc);
      }));
}

// Collects what the team screen needs from the config, the found rival and the player's combat
// value, then pushes the screen.
void PeakBattleSystem::tryEnterTeamView(const Ref<PlayerShowPeakBattleInfo>& record, const Value& displayer,
                                        int64_t selfCombat, const Value::Function& callback) {
  const Value& matrix =
      ConfigReader::getRecordById("BattleMatrix", ConfigReader::getConfigValue("TopBattle_BattleMatrix").text());
  const Value& battleId = ConfigReader::getConfigValue("TopBattle_StageId");
  const Value& energy = ConfigReader::getRecordById("BattleConfig", battleId.text())["StageEnergy"];
  // `Substitution` sets both the number of substitutes and whether they are shown: 2 allows two
  // and shows them, 0 hides them.
  const Value data =
      Value::map({{"env", GameEnvType::kPeakBattle},
                  {"battleField", matrix["BattleField"]},
                  {"maxHeroNumber", matrix["Martrix"]},
                  {"maxStoolNum", matrix["Substitution"]},
                  {"showStoolHero", matrix["Substitution"].asInt() > 0},
                  {"battleId", battleId},
                  {"initPower", _developSystem->getEnergySystem()->getBasePower(energy, GameEnvType::kPeakBattle)},
                  {"record", record},
                  {"battleFunc", callback},
                  {"displayer", displayer},
                  {"selfCombat", selfCombat}});
  dispatch(ViewEvent(EVT_PUSH_VIEW, "PeakBattleTeamView", {}, data));
}

// The response itself isn't read; `callBack` merely learns that it came. The battle's data arrive
// in the push handled by onBattlePushed().
void PeakBattleSystem::requestBattle(const std::string& rid, const Value& team, Callback<void()> callBack) {
  if (!mayBeginBattle(*this)) return;
  _peakBattleService->requestBattle(Value::map({{"rivalId", rid}, {"team", team}}), true,
                                    [callBack](const Response&) { callBack(); });
}

void PeakBattleSystem::listenPush() {
  _peakBattleService->listenPushPeakBattle(bind(&PeakBattleSystem::onBattlePushed));
}

void PeakBattleSystem::onBattlePushed(const Value& push) {
  // A push without changed or deleted data is dropped whole, even if it carries battle data.
  if (!push["d"] && !push["del"]) return;
  // Puts an empty map in place of a missing part, so that the event has both `diff` and `del`.
  const auto orEmpty = [&](const char* key) { return push[key] ? push[key] : Value::map(); };
  // The player's data are brought up to date before the battle starts. onBattleFinished() relies
  // on this when it compares the new tier with the last one.
  dispatch(Event(EVT_SYNCHRONIZE_DIFF, Value::map({{"diff", orEmpty("d")}, {"del", orEmpty("del")}})));
  enterBattle(push["battleData"], push);
}

// Plays the battle as a single course and returns what BattleReplay::start() reports. The result's
// values are picked out of the push first and captured by value, because they are needed only when
// the course ends.
bool PeakBattleSystem::enterBattle(const Value& battleData, const Value& push) {
  Value rewardData;
  for (const char* key : {"reward", "finalScore", "isWin", "changeScore", "winScore", "loseScore", "winningStreak",
                          "weakBeatWinScore", "weakBeatLoseScore"})
    rewardData.set(key, push[key]);
  const BattlePlace place{.kind = SettingBattleTypes::kPeakBattle,
                          .battleConfigId = ConfigReader::getConfigValue("TopBattle_StageId").asText(),
                          .background = ConfigReader::getConfigValue("TopBattle_Background").asText(),
                          .adjust = [](BattleSceneData& scene) { scene.skipButton.waitTips = "Arean_Text117"; }};
  return BattleReplay::start(
      *this, {.courses = Value::list({battleData}),
              .place = place,
              .onCourseEnd = whileAlive([this, rewardData](BattleReplay&) { onBattleFinished(rewardData); })});
}

// A change of tier is shown before the result, also a fall.
void PeakBattleSystem::onBattleFinished(const Value& rewardData) {
  // Wrapped once, as it is either called at once or handed to the tier popup.
  const Callback<void()> showResult = whileAlive(
      [this, rewardData] { dispatch(PopupEvent("PeakBattleResultView", rewardData, {}, BattleReport::kMaskOpacity)); });
  const std::string tier = _peakBattleModel.getTopBattleId();
  // The model's current tier already includes this battle, while the last one is still from
  // before. If both are "5", the result follows directly; if "5" became "6", the tier popup comes
  // first.
  if (tier == _peakBattleModel.getLastTopBattleId()) return showResult();
  // The result isn't dispatched here: it appears when the tier popup calls `callBack`.
  dispatch(
      PopupEvent("PeakRankUpView", Value::map({{"callBack", toFunction(showResult)}}), {}, BattleReport::kMaskOpacity));
  // Stored so that the next battle compares with this tier and the same change isn't shown twice.
  // It comes after the dispatch, so code that runs during it still finds the former tier.
  _peakBattleModel.setLastTopBattleId(tier);
}
