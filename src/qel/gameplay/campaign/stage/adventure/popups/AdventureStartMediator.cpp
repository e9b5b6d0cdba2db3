/*
 * Shows both sides of the coming boss fight and starts it. The boss side is drawn once on entry,
 * while the player's side is redrawn whenever the player's data is synchronized. Both read the
 * stage's current point at the moment of use. "Start" asks the stage system to enter the fight, or
 * opens the line-up if the adventure has no team yet.
 */
#include "qel/gameplay/campaign/stage/adventure/popups/AdventureStartMediator.h"

#include "engine/nodes/Text.h"
#include "foundation/Format.h"
#include "qel/assets/PlayerFacts.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/rows/RewardRow.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/campaign/stage/adventure/AdventureSystem.h"
#include "qel/gameplay/campaign/stage/adventure/view/AdventureLook.h"
#include "qel/gameplay/campaign/stage/adventure/view/AdventureTeam.h"
#include "qel/gameplay/campaign/stage/controller/StageSystem.h"
#include "qel/gameplay/campaign/stage/model/StageRewards.h"
#include "qel/gameplay/campaign/stage/view/StageEmbattle.h"
#include "qel/gameplay/heroes/hero/team/CombatSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/utils/Guide.h"
#include "qel/utils/qelAudio.h"

void AdventureStartMediator::enterWithData(const Value& data) {
  using Self = AdventureStartMediator;
  QelPopupViewMediator::enterWithData(data);
  // The title joins the map's index, the point's index and the point's name, such as "3-7 Name".
  bindFrame(StringFormat("{}-{} {}", getPoint().getOwner()->getIndex(), getPoint().getIndex(), getPoint().getName()));
  bindWidget<TwoLevelViceButton>("main.btn_embattle",
                                 {.text = Strings::get("Stage_Embattle"), .onClick = bind(&Self::onClickEmbattle)});
  bindWidget<TwoLevelMainButton>("main.btn_start",
                                 {.text = Strings::get("Stage_Fight"), .onClick = bind(&Self::onClickStart)});
  // The line-up or the heroes' strength may change while the popup is open, so the team's portrait
  // and combat value are drawn again.
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &Self::showTeam);
  showBoss();
  showTeam();
  setClickEnv(*this, "adventure.startBattle", child("main.btn_start"));
  notifyWaiting(*this, "enter_AdventureStart_view");
}

// The point is looked up on each call and not kept, so callers follow the stage if its current
// point changes.
AdventureStagePoint& AdventureStartMediator::getPoint() const { return _adventureSystem->getStage().getCurrentPoint(); }

void AdventureStartMediator::showBoss() {
  const AdventureStagePoint& point = getPoint();
  child<Image>("main.sides.place")->setPicture(point.getOwner()->getBgPath());
  child<Image>("main.sides.boss.portrait")
      ->setPicture(RoleFactory::createRolePicPath(point.getHeadId(), RolePicType::kPortrait));
  setText("main.sides.boss.txt_name", Strings::get(point.getBoss()["Name"].text()));
  setText("main.sides.boss.txt_combat", std::to_string(point.getRecommendCombat()));
  AdventureLook::showStars(*child("main.sides.stars"), point.getStarCount(), point.getTotalStarCount());
  // The reward depends on which of the point's bosses comes next, hence the boss index.
  fillRewardRow(*this, child("main.rewards"),
                StageRewards::getContent(AdventureRules::getOfBoss(point.getDefeatReward(), point.getBossIndex())),
                TextAlign::kLeft);
  // Boss indices count from 1 but the list from 0, so boss 1 reads entry 0. The step of 100 puts
  // the items side by side.
  AdventureLook::fillOutput(*child("main.gain.lines"), point.getConfig()["TimeReward"][point.getBossIndex() - 1],
                            "Adventure_More", 100);
}

void AdventureStartMediator::showTeam() {
  const AdventureStage& adventure = _adventureSystem->getStage();
  // The combat value is that of the adventure's own team type, worked out for the adventure
  // environment.
  const int64_t own = _developSystem->getCombatSystem()->getSimpleTeamCombat(AdventureTeam::find(adventure).getType(),
                                                                             GameEnvType::kAdventure);
  child<Image>("main.sides.own.portrait")
      ->setPicture(RoleFactory::createRolePicPath(AdventureTeam::getLeaderModelId(adventure), RolePicType::kPortrait));
  auto* label = child<Text>("main.sides.own.txt_combat");
  label->setString(std::to_string(own));
  // Equal strength counts as enough: with 5000 recommended, 5000 gets the first color and 4999 the
  // second.
  label->setTextColor(Color::hex(getPoint().getRecommendCombat() <= own ? 0xffdb11 : 0xfe5236));
}

void AdventureStartMediator::onClickEmbattle() { openStageEmbattle(*this, _adventureSystem->getStage(), {}); }

void AdventureStartMediator::onClickStart() {
  // Without a team there is nobody to send into the fight, so the tap leads to the line-up instead
  // and the battle sound isn't played.
  if (!_adventureSystem->hasAdventureTeam()) return onClickEmbattle();
  qelAudio::play("Se_Click_Battle");
  // The popup closes itself through the callback it hands over, not right after the request. The
  // guard covers the case that it is already gone when the callback runs.
  _stageSystem->requestEnter(Value::map({{"pointId", getPoint().getId()}}), getPoint().getLoadingList(), false,
                             whileAlive([this] { close(); }));
}
