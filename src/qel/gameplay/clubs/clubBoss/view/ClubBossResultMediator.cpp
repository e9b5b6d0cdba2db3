#include "qel/gameplay/clubs/clubBoss/view/ClubBossResultMediator.h"

#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/clubs/clubBoss/controller/ClubBossSystem.h"
#include "qel/gameplay/clubs/clubBoss/view/ClubBossLook.h"
#include "qel/rules/club/ClubBossRules.h"
#include "qel/utils/ShortNumber.h"

BattleReport ClubBossResultMediator::makeContent(const Value& data) {
  const Value& result = data["serverData"];
  const std::string pointId = data["pointId"].asText();
  const auto toShare = [](const Value& hpPct) {
    return static_cast<float>(hpPct.asNumber() / ClubBossRules::kFullHealth);
  };
  return {.hasWon = true,
          .title = Strings::get(result["killed"].isOn() ? "ClubBoss_Killed" : "ClubBoss_Struck"),
          .meter = BattleReport::Meter{Strings::get(ClubBossLook::getPoint(pointId)["EnemyName"].text()),
                                       ClubBossLook::toPercent(result["hpPct"].asInt()), toShare(result["hpPctBefore"]),
                                       toShare(result["hpPct"])},
          .note = Strings::get("ClubBoss_DamageDealt", {{"damage", FormatNumberToKMB(result["damage"].asInt())}}),
          .rewards = result["rewards"],
          .onClose = [this, pointId] { leadOn(pointId); }};
}

void ClubBossResultMediator::leadOn(const std::string& pointId) {
  if (getCurrentSceneMediator()->getViewName() == "battleScene") return _system->requireSwitchToClubBossView(pointId);
  _system->requestEnter();
}
