#pragma once

#include "engine/stage/StageProbe.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/battle/view/BattleMainMediator.h"
#include "qel/battle/view/BattleViewContext.h"
#include "qel/battle/view/cards/BattleOpLayer.h"
#include "qel/gameplay/contests/rtpvp/controller/LadderController.h"
#include "tests/support/GameTest.h"
#include "vosk/Injector.h"

// What a player does in the real-time modes. `Base` is `GameTest`, `PlayingTest` or a class made from one of them.
template <class Base>
class RealTimePlay : public Base {
 protected:
  using Base::Base;

  // Lets time pass until the condition holds. Returns false if it doesn't within `seconds`.
  bool passUntil(const Callback<bool()>& condition, double seconds = 20) {
    for (; seconds > 0 && !condition(); seconds -= 0.1) this->step(0.1);
    return condition();
  }
  // Returns the name of the view on top, or "" while one scene replaces another.
  std::string findTopView() const { return findScene() ? this->topView() : ""; }
  testing::AssertionResult comes(std::string_view view, double seconds = 20) {
    if (passUntil([&] { return findTopView() == view && findScene()->isAtRest(); }, seconds))
      return testing::AssertionSuccess();
    return testing::AssertionFailure() << "\"" << findTopView() << "\" is on top in place of \"" << view << "\"";
  }

  // Taps through the souls of the loading screen until the battle has come.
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

  // Uses every card that can be used, until something opens over the battle. Returns how many cards that were.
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
