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

// The recruit screen. It has a normal page, and while they run, a page for the hero box and one for the rate-up. Opens
// with {`id` or `activityId`} at the page of that event, with {`normal`: 1} at the normal page. Otherwise it opens at
// the normal page if the player's first draw is free, at the first page with a red point, or at the first page.
class RecruitHeroMainMediator : public QelAreaViewMediator, public LeavingScreen {
 public:
  RecruitHeroMainMediator();
  ~RecruitHeroMainMediator() override;
  Ref<dunmar::Task> buildUIAssetsPreloadTask() override;
  void setupUIViewHierarchy(const Value& data) override;
  std::string getMusicId() const override { return "Mus_Active_Card_1"; }
  void onClickBack() override;

  // The pages call these to hide the tabs while a draw is shown, and to bring them back.
  void playTabEnterAnim();
  void playTabLeaveAnim();
  void playTabFadeOutAnim();
  void enableTabsTouch(bool isEnabled);
  void showTabs();
  // Builds the screen anew, without the event `activityId` if that isn't "", as soon as the screen is shown and no draw
  // is under way.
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
  // The pages that were built so far, by the positions of their tabs, counting from 1.
  std::map<int, Ref<RecruitPage>> _pages;
  DelayHandle _rebuild;
};
