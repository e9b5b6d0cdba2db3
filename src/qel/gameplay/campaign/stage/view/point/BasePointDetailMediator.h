#pragma once

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/campaign/stage/controller/StageSystem.h"

class BagSystem;

// Base of the popups of a point: the enemy, what may drop, what a win costs, and the special rule. Its data is
// {`point`, `isBack`: true if the player comes from the line-up, so that nothing opens by itself again}.
class BasePointDetailMediator : public QelPopupViewMediator {
 public:
  static constexpr const char* kLayout = "asset/ui/stage/detail.csb";

  void onRegister() override;
  void enterWithData(const Value& data) override;
  void onTouchMaskLayer() override {}

 protected:
  // Called once the rest is filled, to add what this kind of point shows.
  virtual void showPoint(const Value& data) = 0;
  virtual float getOpeningSpeed() const { return 1; }
  virtual void onClickChallenge();
  void onClickSpRule();
  bool hasEnergy();

  Inject<StageSystem> _stageSystem{this};
  Inject<BagSystem> _bagSystem{this};
  BaseStagePoint* _point = nullptr;

 private:
  void showEnemy();
  void showDrops();
  void showCost();
  void showCombat();
  void showSpecialRule();
  void playOpening();
  void showRuleBubble();
  void onClickEmbattle();
  void onClickClose();

  Inject<DevelopSystem> _developSystem{this};
};
