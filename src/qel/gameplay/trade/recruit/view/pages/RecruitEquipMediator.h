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

// The capsule machine, which draws equipment and signets. Opens with {`tabType`: a `PotentialMangerMainViewType`}. The
// last tab opens the potential treasure. It is there only while that event runs.
class RecruitEquipMediator : public QelAreaViewMediator {
 public:
  void setupUIViewHierarchy(const Value& data) override;

 private:
  using Tab = PotentialMangerMainViewType;

  void onClickBack();
  void bindTabs(Tab first);
  // Lists the tabs that can be entered now. Returns the position of `chosen`, counting from 1, or 1 if it isn't there.
  int listTabs(Tab chosen);
  // Called when the events have changed. Lists the tabs anew if the potential treasure has begun or ended.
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
