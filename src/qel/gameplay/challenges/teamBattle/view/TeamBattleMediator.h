#pragma once

#include "qel/base/view/QelAreaViewMediator.h"
#include "vosk/ViewTransitionType.h"

class CustomDataSystem;
class DevelopSystem;
class HomeChatMessageWidget;
class TeamBattleSystem;

// The team battle's frame around the choice of a rival or, in a team, its lobby.
// {`showTips`: a text key; `isBackEntrance`; `showFormation`: the next stage's board opens over it}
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
