#include "qel/gameplay/contests/tournament/view/pages/ZyvFightApplyMediator.h"

#include "foundation/TimeUtil.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/rows/RewardRow.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/contests/tournament/view/parts/ZyvParts.h"
#include "qel/gameplay/shared/boards/RankRewardMediator.h"

void ZyvFightApplyMediator::setupView(const Value&) {
  _applyButton = bindWidget<OneLevelMainButton>("btn_apply", {.onClick = bind(&ZyvFightApplyMediator::onClickApply)});
  mapEventListener(EVT_ZYVFIGHT_APPLY_SUCC, &ZyvFightApplyMediator::showEntry);
  mapEventListener(EVT_ZYVFIGHT_TEAMUP_SUCC, &ZyvFightApplyMediator::showEntry);
  showPrizes();
  showEntry();
  everySecond(bind(&ZyvFightApplyMediator::showCountdown));
}

void ZyvFightApplyMediator::showPrizes() {
  const Value& bands = ConfigReader::getConfigValue("ZYV_RankReward");
  const Value& best = ConfigReader::requireRecordById("RankReward", bands[0].text());
  fillRewardRow(*this, child("prize.rewards"),
                ConfigReader::requireRecordById("Reward", best["Reward"].text())["Content"]);
  ui::onTap(*this, child("prize.btn_all"),
            [this, bands] { showPopup(*this, RankRewards{.pages = {{.bands = readRankBands(bands)}}}); });
  const ZyvFightPlayer champion = getHeat().getLastChampion();
  if (champion.getRid().empty()) return;
  ZyvParts::showHead(child("champion.head"), champion);
  setText("champion.txt_name", champion.getNickName());
}

void ZyvFightApplyMediator::showEntry() {
  const bool hasApplied = getHeat().getMyStatus() != kMyStatus::kNone;
  _applyButton->setButtonName(Strings::get(hasApplied ? "ZyvFight_Team" : "ZyvFight_Apply"));
  _applyButton->getButton()->setGray(getHeat().getStatus() == kZyvStatus::kNotOpen);
  child("entry.heroes")->setVisible(hasApplied);
  child("entry.invite")->setVisible(!hasApplied);
  for (int round = 1; hasApplied && round <= ZyvFight::kFristMatchMaxRound; ++round)
    ZyvParts::showHero(child("entry.heroes.hero_" + std::to_string(round)),
                       getHeat().getTeamOfRound(round)["heroes"][0]);
}

void ZyvFightApplyMediator::showCountdown() {
  const bool isOpen = getHeat().getStatus() == kZyvStatus::kApply;
  const int64_t left = std::max<int64_t>(0, getHeat().getApplyEndTimestamp() - GameServerAgent::remoteTimestamp());
  setText("poster.txt_until", isOpen ? Strings::get("ZyvFight_ApplyEnds") : _system->getShowInfoTime());
  setText("poster.txt_time", isOpen ? TimeUtil::formatTime("${MM}:${SS}", left) : Strings::get("ZyvFight_Closed"));
}

void ZyvFightApplyMediator::onClickApply() {
  if (getHeat().getMyStatus() != kMyStatus::kNone)
    dispatch(ViewEvent(EVT_PUSH_VIEW, "ZyvFristEmbattleView"));
  else if (getHeat().getStatus() != kZyvStatus::kApply)
    ZyvParts::tell(*this, "ZyvFight_NotOpen");
  else
    _system->tryApply();
}
