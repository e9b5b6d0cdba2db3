#pragma once

#include "engine/nodes/Node.h"
#include "qel/base/view/QelAreaViewMediator.h"

class BoxTrackWidget;
class DevelopSystem;
class SpStagePoint;
class SpStageSystem;
class TabBtnWidget;

// The screen of the special stages, with a tab for each. Its data is {`stageId`, `isBackEntrance`: true after a
// battle}.
class SpStageMediator : public QelAreaViewMediator {
 public:
  void onRegister() override;
  void setupUIViewHierarchy(const Value& data) override;
  void resumeWithData(const Value& data) override;

 private:
  void bindButtons();
  void bindTabs();
  void showTab(int tab);
  void refresh();
  void fillPoint(Node* card, const Value& point);
  std::string describeState(const Value& point, bool isOpen) const;
  void showBoxes();
  void onClickFight(const Value& point);
  void onClickTeam();
  void onClickBonus();

  Inject<DevelopSystem> _developSystem{this};
  Inject<SpStageSystem> _spStageSystem{this};
  SpStagePoint* _stage = nullptr;
  TabBtnWidget* _tabs = nullptr;
  BoxTrackWidget* _boxes = nullptr;
  bool _isBonusWaiting = false;
};
