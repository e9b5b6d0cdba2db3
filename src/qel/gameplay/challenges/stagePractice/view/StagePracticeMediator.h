#pragma once

#include "engine/nodes/Node.h"
#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/rules/challenge/PracticeRules.h"

class BoxTrackWidget;
class StagePracticePoint;
class StagePracticeSystem;
class TabBtnWidget;

// The screen of the practice: a tab for each map, the map's points as cards, and the chosen point at the right. Its
// data is {`pointId`, `isBackEntrance`: true after a battle}.
class StagePracticeMediator : public QelAreaViewMediator {
 public:
  void onRegister() override;
  void setupUIViewHierarchy(const Value& data) override;

 private:
  void bindButtons();
  void bindTabs();
  void showMap(const std::string& mapId);
  void refresh();
  void showCards();
  void fillCard(Node* card, const StagePracticePoint& point, size_t number);
  void showPoint();
  void showReward(Node* place, const Value& rewards, SPracticeRewardState state);
  void onClickStart();

  Inject<StagePracticeSystem> _practiceSystem{this};
  const StagePracticePoint* _point = nullptr;
  TabBtnWidget* _tabs = nullptr;
  BoxTrackWidget* _box = nullptr;
};
