#pragma once

#include "qel/gameplay/trade/recruit/events/LimitHeroUpActivity.h"
#include "qel/gameplay/trade/recruit/view/pages/RecruitPage.h"

class BagSystem;
class RecruitHeroBatchWidget;
class SystemKeeper;

// The page of a rate-up: the featured heroes, the draws with their coupon switch, and the button to the boxes.
class LimitHeroUpMediator : public RecruitPage {
 public:
  void updateSSRTimes() override;
  RecruitPool* findDrawnPool(const Value& result) const override;
  void doRecruit(RecruitPool& pool) override;

 protected:
  bool build(const std::string& activityId) override;
  void clearTabs(RecruitHeroMainMediator& host) override;

 private:
  void buildScene();
  void buildBottom();
  void setupShowList();
  void decorateBtnPanel(Node* panel, RecruitPool& pool);
  // Returns the panel with the pool's button. Only the first two pools have one; null for the others.
  Node* findPanel(const RecruitLimitUpPool& pool) const;
  bool isBatchRecruitValid() const;
  void openTip(RecruitPool& pool);

  void refreshButton();
  void refreshBtnCost(Node* panel, const RecruitPool& pool);
  void refreshBoxPercentBar();

  void onClickRecruit(RecruitPool& pool, Node* button, TouchEventType type);
  void showChooser(Node* button);
  void onClickBox();
  void onClickCoupon();
  void showPreViewView();
  void onActivityDone(const Event& event);

  Inject<BagSystem> _bagSystem{this};
  Inject<SystemKeeper> _systemKeeper{this};
  Ref<LimitHeroUpActivity> _activity;
  RecruitHeroBatchWidget* _chooser = nullptr;
};
