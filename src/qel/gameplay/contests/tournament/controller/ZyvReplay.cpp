/*
 * Starts the replay of a recorded tournament battle and hands its outcome to the views. The static
 * entry checks the battle data, settles whose side is shown and which battle config applies, then
 * creates the replay and begins it. The two overrides report through the battle's mediator, first
 * the numbers of both sides and then the popup, and both pass on the caller's record.
 */
#include "qel/gameplay/contests/tournament/controller/ZyvReplay.h"

#include "qel/base/config/ConfigReader.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/battle/view/BattleSceneData.h"
#include "qel/battle/view/tournament/ZYVBattleMediator.h"

bool ZyvReplay::start(Injectable& system, const Value& battleData, std::string mainPlayerId, const Value& record) {
  const bool isPreliminary = battleData["isPreContest"] == 1;
  // Only 1 (one against one) and 0 (three against three) are known kinds. Refusing here means that
  // no replay has been created yet.
  if (battleData["records"].empty() || (!isPreliminary && battleData["isPreContest"] != 0)) return false;
  const Value& players = battleData["playersInfo"];
  // An id that is neither side's is replaced by the challenger's, so the main player is one of the
  // two fighters.
  if (players["defender"].asText() != mainPlayerId) mainPlayerId = players["challenger"].asText();

  const char* config = isPreliminary ? "ZYV_StageBattleConfig_1V1" : "ZYV_StageBattleConfig_3V3";
  const BattlePlace place{.kind = SettingBattleTypes::kZYV,
                          .battleConfigId = ConfigReader::getConfigValue(config).asText(),
                          .background = ConfigReader::getConfigValue("ZYV_Background").asText(),
                          .adjust = [isPreliminary](BattleSceneData& scene) {
                            scene.mainView = "zyvPlayer";
                            scene.enemyEnergyVisible = true;
                            scene.soulLoadingType = isPreliminary ? "1v1" : "3v3";
                            scene.skipButton.waitTips = "Arean_Text117";
                          }};
  const ReplayPlan plan{.courses = Value::list({battleData}), .place = place, .mainPlayerId = mainPlayerId};
  make<ZyvReplay>(system, plan, record)->begin();
  return true;
}

void ZyvReplay::onLeavingBattle(BattleMainMediator& sender) {
  // The plan from `start` has a single course, so its numbers and its first winner stand for the
  // whole battle.
  const Value outcome = Value::map({{"isMine", getMainPlayerId() == getOwnRid()},
                                    {"isLeft", hasWon()},
                                    {"statist", getCourse()["statist"]},
                                    {"winnerId", getCourse()["winners"][0]}});
  dynamic_cast<ZYVBattleMediator&>(sender).showZyvResultView(outcome, _record);
}

void ZyvReplay::showResult(BattleMainMediator& sender) {
  sender.stopScheduler();
  sender.dispatch(PopupEvent("ZyvFightBattleResult", Value::map({{"isPass", hasWon()}, {"record", _record}})));
}
