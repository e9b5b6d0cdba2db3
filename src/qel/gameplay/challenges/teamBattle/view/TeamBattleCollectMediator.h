#pragma once

#include "engine/nodes/Node.h"
#include "qel/base/view/QelAreaViewMediator.h"

class TeamBattleCollect;
class TeamBattleSystem;

// The album of the team battle's rivals, with a tab for each page.
class TeamBattleCollectMediator : public QelAreaViewMediator {
 public:
  void setupUIViewHierarchy(const Value& data) override;

 private:
  void showPage();
  void fillEntry(Node* card, const TeamBattleCollect& entry);

  Inject<TeamBattleSystem> _teamBattleSystem{this};
  size_t _page = 0;
};
