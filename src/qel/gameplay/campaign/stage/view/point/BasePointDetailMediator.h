#pragma once

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/campaign/stage/controller/StageSystem.h"

class BagSystem;

// The gate to a point's battle: who waits there, what may drop, what it costs, and its special rule.
// {`point`, `isBack`: he comes from the line-up, and has seen what opens by itself}
class BasePointDetailMediator : public QelPopupViewMediator {
 public:
  static constexpr const char* kLayout = "asset/ui/stage/detail.csb";

  void onRegister() override;
  void enterWithData(const Value& data) override;
  void onTouchMaskLayer() override {}

 protected:
  // What a kind of point adds, once the rest is filled.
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
