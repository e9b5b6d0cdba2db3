#pragma once

#include "engine/nodes/Node.h"
#include "qel/gameplay/challenges/teamBattle/view/TeamBattlePageMediator.h"

class ButtonWidget;
class DevelopSystem;
class HeroLookups;
class TeamBattlePlayer;

// The lobby of a battle team: the rival, the four members, and the way to the next stage. Its data is {`showBuff`: true
// to open the choice of a buff}.
class TeamBattlePrepareMediator : public TeamBattlePageMediator {
 public:
  void setupView(const Value& data) override;

 private:
  void showBubble();
  void showMembers();
  void fillMember(Node* card, const TeamBattlePlayer& member);
  std::string findModelId(const TeamBattlePlayer& member) const;
  void showRoles();
  void showTeamButtons();
  void showProgress();
  void setupClickEnvs();
  void openPopup(std::string_view viewName, const Value& data);
  bool checkRunOpen();
  void onClickMember(int slot);
  void onClickInvite(const Value& slot);
  void onClickCall();
  void onClickChallenge();

  Inject<DevelopSystem> _developSystem{this};
  Inject<HeroLookups> _heroLookups{this};
  ButtonWidget* _challenge = nullptr;
};
