#pragma once

#include "qel/assets/widgets/TabController.h"
#include "qel/gameplay/campaign/stage/view/map/StageScreenPart.h"

class AdventureSystem;
class HeroPresents;

// The tabs at the lower right, one for each open stage; the adventure hides them. A tab's number is its `StageType`.
// The elite stage has its entry on the home screen, so its tab never shows.
class StageTabBar : public StageScreenPart {
 public:
  using StageScreenPart::StageScreenPart;

  void updateTabUnlock();
  Node* getTab(StageType type) const;
  // Does what a tap on the stage's tab does, even if the tab is hidden.
  TabAnswer select(StageType type);

 protected:
  void userInject() override;

 private:
  bool isShown(StageType type) const;
  bool hasRedPoint(StageType type) const;
  SystemKeeper::Unlock getUnlock(StageType type) const;
  void createResourceDoubleView();
  void refreshTabNewMark();

  Inject<AdventureSystem> _adventureSystem{this};
  Inject<HeroPresents> _heroPresents{this};
  TabController* _tabController = nullptr;
  // The places of the tabs, from right to left.
  std::vector<Vec2> _slots;
};
