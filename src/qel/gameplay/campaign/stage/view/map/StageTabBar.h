#pragma once

#include "qel/assets/widgets/TabController.h"
#include "qel/gameplay/campaign/stage/view/map/StageScreenPart.h"

class AdventureSystem;
class HeroPresents;

// The tabs at the lower right, one for each open stage; a tab's number is its `StageType`. The elite stage has its
// entry on the home screen, so its tab never shows.
class StageTabBar : public StageScreenPart {
 public:
  using StageScreenPart::StageScreenPart;

  void updateTabUnlock();
  Node* getTab(StageType type) const;
  // As a tap on its tab, also a hidden one.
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
  // From the right.
  std::vector<Vec2> _slots;
};
