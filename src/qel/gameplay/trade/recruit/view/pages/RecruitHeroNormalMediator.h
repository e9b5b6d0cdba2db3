#pragma once

#include "qel/gameplay/trade/recruit/view/pages/RecruitPage.h"

class DevelopSystem;
class PosterWidget;
class SystemKeeper;

// The page for normal draws: the wished hero, draws for gold and for diamonds, and buttons to other parts of
// recruiting.
class RecruitHeroNormalMediator : public RecruitPage {
 public:
  void updateSSRTimes() override;
  RecruitPool* findDrawnPool(const Value& result) const override;
  void doRecruit(RecruitPool& pool) override;

 protected:
  bool build(const std::string& activityId) override;

 private:
  void bindCard(std::string_view path, std::initializer_list<std::string_view> poolIds, const char* sound);
  void showCrowd();
  void bindScraps();
  void bindBottom();
  void refreshScraps();
  void refresh();
  void refreshBanner();
  void sendDraw(const RecruitPool& pool);
  void onDrawn(const Event& event);
  void onDeclined();
  bool asksBeforeTopUp() const;
  void onClickAsk();
  void onClickCoupons();
  void onClickEquipment();

  Inject<DevelopSystem> _developSystem{this};
  Inject<SystemKeeper> _systemKeeper{this};
  PosterWidget* _poster = nullptr;
};
