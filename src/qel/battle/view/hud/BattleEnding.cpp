#include "qel/battle/view/hud/BattleEnding.h"

#include "engine/widgets/Widgets.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/base/text/Strings.h"
#include "qel/battle/core/basics/BattleTypes.h"
#include "qel/battle/view/BattleDelegate.h"
#include "qel/battle/view/BattleMainMediator.h"
#include "qel/battle/view/BattleViewContext.h"
#include "qel/battle/view/field/BattleGroundLayer.h"
#include "qel/battle/view/hud/BattleAnnouncer.h"

void BattleEnding::show(const FinishRecord& record) {
  constexpr double kWordsDelay = 0.3, kCheerDelay = 1, kEndSeconds = 3;
  _finish = record;
  BattleViewContext& context = *_screen->getContext();
  context.callWithDelay(kWordsDelay, bind(&BattleEnding::announce));
  context.callWithDelay(kCheerDelay, bind(&BattleEnding::cheer));
  context.callWithDelay(kEndSeconds, bind(&BattleEnding::handOver));
}

void BattleEnding::announce() {
  // The name of a combo effect may still be there.
  _screen->getView()->child("words")->setVisible(false);
  if (_finish.reason == "WIPE_OUT") _screen->getAnnouncer().showKO();
  if (_finish.reason == "TIMED_OUT" || _finish.reason == "JUDGED") _screen->getAnnouncer().showTimeUp();
}

void BattleEnding::cheer() {
  if (_finish.result == kBattleUndecided) return;
  const BattleViewContext& context = *_screen->getContext();
  const bool hasWon = (_finish.result == kBattleSideAWin) == context.getValue("IsTeamAView").isOn();
  for (const auto& [id, role] : context.get<BattleGroundLayer>()->getRoles())
    if (role->isMine() == hasWon) role->cheer();
}

void BattleEnding::handOver() {
  constexpr double kStuckSeconds = 5;
  _screen->getDelegate()->onBattleFinished(*_screen, _finish);
  if (isDisposed()) return;
  _screen->getContext()->schedule(whileAlive([this, left = kStuckSeconds](ScheduledTask* task, double seconds) mutable {
    if ((left -= seconds) > 0) return;
    task->stop();
    offerWayOut();
  }));
}

void BattleEnding::offerWayOut() {
  auto* scene = _screen->getCurrentSceneMediator();
  if (!scene || scene->getPopupViewAtIndex(-1) || scene->getTopView() != _screen->getView()) return;
  auto button = make<Button>("btn_yellow.png");
  button->setName("btn_way_out");
  button->setTitleText(Strings::get("Battle_Back"));
  button->addTouchEventListener(whileAlive([this](Node*, TouchEventType type) {
    if (type == TouchEventType::kEnded) _screen->getDelegate()->onLeavingBattle(*_screen);
  }));
  _screen->getView()->child("middle")->addChild(button, 10);
  button->setPosition(568, 240);
}
