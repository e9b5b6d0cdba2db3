#pragma once

#include "qel/base/view/QelAreaViewMediator.h"
#include "vosk/ViewTransitionType.h"

class CustomDataSystem;
class DevelopSystem;
class HomeChatMessageWidget;
class TeamBattleSystem;

// The screen of the team battle. It shows the choice of a rival or, for players with a team, the team's lobby. Its data
// is {`showTips`: a text key, `isBackEntrance`: true after a battle, `showFormation`: true to open the line-up for the
// next stage too}.
class TeamBattleMediator : public QelAreaViewMediator {
 public:
  void onRegister() override;
  void setupUIViewHierarchy(const Value& data) override;
  void didFinishLaunching(ViewTransitionType transition) override;
  void resumeWithData(const Value& data) override;

 private:
  void showPage(const Value& data);
  void onTeamChanged(const Event& event) { showPage(event.getData()); }
  void onLeft();
  void onReset();
  void onClickCollect();

  Inject<CustomDataSystem> _customData{this};
  Inject<DevelopSystem> _developSystem{this};
  Inject<TeamBattleSystem> _teamBattleSystem{this};
  Value _data;
  HomeChatMessageWidget* _ticker = nullptr;
  bool _hasMissedReset = false;
};
