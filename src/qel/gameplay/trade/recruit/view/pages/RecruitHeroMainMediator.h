#pragma once

#include <map>
#include <set>

#include "engine/stage/Scheduler.h"
#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/utils/LeavingScreen.h"

class ActivitySystem;
class RecruitActivity;
class RecruitPage;
class RecruitSystem;
class TabController;

// The recruit screen: a tab for the hero box and one for the rate-up while they run, and the normal page. It opens with
// {`id` or `activityId`} at that event, with {`normal`: 1} at the normal page, else where something waits.
class RecruitHeroMainMediator : public QelAreaViewMediator, public LeavingScreen {
 public:
  RecruitHeroMainMediator();
  ~RecruitHeroMainMediator() override;
  Ref<dunmar::Task> buildUIAssetsPreloadTask() override;
  void setupUIViewHierarchy(const Value& data) override;
  std::string getMusicId() const override { return "Mus_Active_Card_1"; }
  void onClickBack() override;

  // For its pages.
  void playTabEnterAnim();
  void playTabLeaveAnim();
  void playTabFadeOutAnim();
  void enableTabsTouch(bool isEnabled);
  void showTabs();
  // The event is over: all is built anew without it, as soon as no draw waits to be shown.
  void doActivityClose(const std::string& activityId);

 protected:
  void onDispose() override;

 private:
  using Activities = std::vector<Ref<RecruitActivity>>;
  struct Tab {
    Ref<Node> button;
    Vec2 place;
  };

  void setUp(const Value& entry);
  Activities findActivities() const;
  int chooseStartTab(const Value& entry) const;
  bool hasRedPoint(const RecruitActivity* activity) const;
  void addTab(const RecruitActivity* activity);
  void onClickTab(int tab);
  RecruitPage* addPage(std::string_view viewName);
  bool isDrawing() const;
  void onActivitiesRefreshed();
  void rebuildWhenIdle();
  Value describeShownPage() const;

  Inject<ActivitySystem> _activitySystem{this};
  Inject<RecruitSystem> _recruitSystem{this};
  Value _entry;
  Activities _activities;
  std::set<std::string> _endedIds;
  std::vector<Tab> _tabs;
  Ref<TabController> _tabController;
  int _firstEnteredTab = 0;
  // By tab.
  std::map<int, Ref<RecruitPage>> _pages;
  DelayHandle _rebuild;
};
