#pragma once

#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/gameplay/events/activity/model/PotentialMangerMainViewType.h"

class ActivitySystem;
class BaseActivity;
class Clip;
class RecruitPool;
class RecruitSystem;
class TabBtnWidget;
class TopInfoWidget;

// The capsule machine, for equipment and for signets: {`tabType`: a `PotentialMangerMainViewType`}. While a potential
// treasure is open, a third tab leads there.
class RecruitEquipMediator : public QelAreaViewMediator {
 public:
  void setupUIViewHierarchy(const Value& data) override;

 private:
  using Tab = PotentialMangerMainViewType;

  void onClickBack();
  void bindTabs(Tab first);
  // Anew as they can be entered now. Gives the position of that one, from 1.
  int listTabs(Tab chosen);
  // A treasure has begun or ended.
  void refreshTabs();
  void bindButtons();
  void showTab(Tab tab);
  void showBestPrizes(const RecruitPool& pool);
  void refreshCoupons();
  const BaseActivity* findTreasure() const;
  bool isSignets() const { return _tab == Tab::kSignetDraw; }
  RecruitPool& getSinglePool() const;

  void draw(RecruitPool& pool, bool isAgain);
  void onDrawn(const Event& event);
  void showResult(const Value& answer);
  void unblock() { child("block")->setVisible(false); }
  void onClickRates();

  Inject<ActivitySystem> _activitySystem{this};
  Inject<RecruitSystem> _recruitSystem{this};
  TopInfoWidget* _topInfo = nullptr;
  TabBtnWidget* _tabs = nullptr;
  Clip* _machine = nullptr;
  Tab _tab = Tab::kEquipStage;
  bool _hasTreasure = false;
  Value _answer;
};
