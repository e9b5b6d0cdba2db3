#pragma once

#include "qel/battle/core/basics/Fields.h"
#include "qel/gameplay/player/setting/controller/SettingSystem.h"
#include "qel/gameplay/player/setting/model/SettingModel.h"
#include "server/battle/Battles.h"
#include "server/core/GameServer.h"
#include "story/script/Vocabulary.h"
#include "tests/qel/gameplay/campaign/stage/CampaignTest.h"

// Has the veteran, who comes to each mode from the home screen, through the hub.
class ChallengeTest : public CampaignTest {
 protected:
  explicit ChallengeTest(std::initializer_list<Value::Entry> fields = {}) : CampaignTest(kVeteran, fields) {}

  void enterMode(const std::string& card) {
    tap("entries.challenge_btn");
    tapAndWait("cards." + card);
  }

  void fightAutomatically(SettingBattleTypes kind) {
    system<SettingSystem>().getSettingModel()->setBattleSetting(kind, "S3", true);
  }

  void leaveResult(std::string_view toView) {
    ASSERT_TRUE(watchUntil("battleResultView")) << screen();
    step(2);
    tap("btn_continue");
    ASSERT_TRUE(watchUntil(toView)) << screen();
    waitForServer();
  }

  // Plays the battle automatically and sends its result, past the game. `battle` comes from the request that began it.
  GameServer::Answer finish(int operation, Value params, const Value& battle) {
    return ask(operation, params.set("resultData", Battles::playAutomatically(battle)));
  }
};
