#pragma once

#include "engine/stage/StageProbe.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/battle/view/BattleMainMediator.h"
#include "qel/battle/view/BattleViewContext.h"
#include "qel/battle/view/cards/BattleOpLayer.h"
#include "qel/gameplay/contests/rtpvp/controller/LadderController.h"
#include "tests/support/GameTest.h"
#include "vosk/Injector.h"

// What a player does in the real-time modes, for a `GameTest` or a `PlayingTest`.
template <class Base>
class RealTimePlay : public Base {
 protected:
  using Base::Base;

  // False when it doesn't happen within so many seconds.
  bool passUntil(const Callback<bool()>& condition, double seconds = 20) {
    for (; seconds > 0 && !condition(); seconds -= 0.1) this->step(0.1);
    return condition();
  }
  // Between two scenes there is none.
  std::string findTopView() const { return findScene() ? this->topView() : ""; }
  testing::AssertionResult comes(std::string_view view, double seconds = 20) {
    if (passUntil([&] { return findTopView() == view && findScene()->isAtRest(); }, seconds))
      return testing::AssertionSuccess();
    return testing::AssertionFailure() << "in place of " << view << " there is " << findTopView();
  }

  // Through the souls of the loading screen.
  testing::AssertionResult battleComes() {
    passUntil([&] {
      if (findTopView() == "loadingView") StageProbe::tapAt({568, 320});
      return findTopView() == "rtpvpBattle";
    });
    return comes("rtpvpBattle");
  }

  LadderBanpick& picks() const { return *this->template system<LadderController>().getModel(); }
  bool isOwnTurn() const {
    return picks().getPickTurn() == this->template system<LadderController>().getService()->fetchRid();
  }
  void pickToTheEnd() {
    for (int i = 0; i < 600 && findTopView() == "ladderBanpickView"; ++i) {
      if (isOwnTurn()) this->tap("main.pool." + picks().rollHero());
      this->step(0.3);
    }
  }

  // Plays every card that it can until something opens over the battle; gives their number.
  int fight() {
    int cards = 0;
    for (int i = 0; i < 600 && findTopView() == "rtpvpBattle"; ++i) {
      if (const std::string card = findCard(); !card.empty()) this->tap(card), ++cards;
      this->step(0.4);
    }
    return cards;
  }
  void surrender() {
    this->step(3);
    this->pressBack();
    this->tap("btn_sure");
  }

  Ref<BaseSceneMediator> findScene() const {
    return this->game().getInjector()->template getInstance<BaseSceneMediator>("activeScene");
  }
  std::string findCard() const {
    auto& battle = dynamic_cast<BattleMainMediator&>(*findScene()->getViewMediator(findScene()->getTopView()));
    std::string path;
    battle.getContext()->template get<BattleOpLayer>()->getRoleList()->visitPlusWidget([&](RolePlusWidget& fighter) {
      fighter.visitCards([&](Node* slot, SkillCardWidget* card, int) {
        const bool canPlay = card && card->isNormalState() && card->isEnergyEnough() && !card->isBuffLocked();
        if (path.empty() && canPlay && !fighter.getDisabled() && slot->isShown())
          path = "listnode." + fighter.getRoleId() + "." + slot->getName();
      });
    });
    return path;
  }
};
