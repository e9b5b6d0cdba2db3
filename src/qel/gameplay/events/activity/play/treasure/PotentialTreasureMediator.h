#pragma once

#include "qel/gameplay/events/activity/play/treasure/PotentialTreasureActivity.h"
#include "qel/gameplay/events/activity/view/screens/ActivityAreaMediator.h"
#include "qel/rules/ActivityPlayRules.h"

class BagSystem;

// The screen of the treasure stone: the stone, the prize that waits in it, and the day's offer beside it.
class PotentialTreasureMediator : public ActivityAreaMediator {
 public:
  PotentialTreasureMediator() : ActivityAreaMediator({"POTENTIAL"}) {}

 protected:
  void setupView() override;

 private:
  struct NextDraw {
    TreasureRules::DrawType type;
    int64_t price;
  };
  PotentialTreasureActivity& getStone() const { return getActivity<PotentialTreasureActivity>(); }
  int64_t getCoolDownLeft() const;
  NextDraw getNextDraw() const;

  void bindButtons();
  void showOffer();
  void showStone();
  void showDrawPrice();
  void showPrice(std::string_view path, std::optional<int64_t> price);
  void onActionDone(const Event& event);
  void crack();

  void onClickDraw();
  // Runs `request`. Asks the player first, unless it costs nothing or the player has switched the question off. If the
  // player lacks diamonds, only shows where to get them.
  void pay(int64_t price, std::string_view questionKey, Callback<void()> request);

  Inject<BagSystem> _bagSystem{this};
  Inject<PotentialTreasureSystem> _system{this};
};
