#pragma once

#include <vector>

#include "engine/nodes/Node.h"
#include "qel/assets/widgets/TabController.h"
#include "qel/base/view/QelAreaViewMediator.h"
#include "vosk/ViewTransitionType.h"

class CustomDataSystem;
class EquipStageSystem;
class EquipStageTabWidget;
class HeroLookups;
class TabController;

// The screen of the equipment stages: four forges with a tab each. Its data is {`tabType`: the id of the stage to show,
// else the first open one, `isBackEntrance`: true after a battle}.
class EquipStageMainMediator : public QelAreaViewMediator {
 public:
  void onRegister() override;
  void setupUIViewHierarchy(const Value& data) override;
  void didFinishLaunching(ViewTransitionType transition) override;

 private:
  void bindTabs();
  int findFirstTab(std::string_view wantedStageId) const;
  TabAnswer onTouchTab(Node* button, TouchEventType type, int tab);
  void showStage();
  void showDrops();
  void showRecommended();
  void showTimes();
  void choose(int tab);
  void onTimesChanged();
  void onClickBuy();
  void onClickEnter();

  Inject<CustomDataSystem> _customData{this};
  Inject<HeroLookups> _heroLookups{this};
  Inject<EquipStageSystem> _equipStageSystem{this};
  std::vector<Value> _stages;
  std::vector<EquipStageTabWidget*> _tabs;
  TabController* _tabController = nullptr;
  Value _stage;
};
