#pragma once

#include "engine/nodes/Node.h"
#include "qel/base/view/QelAreaViewMediator.h"

class TeamBattleSystem;

// What the team battle's main screen embeds; it makes a new one for each change.
class TeamBattlePageMediator : public QelAreaViewMediator {
 public:
  virtual void setupView(const Value& data) = 0;
  // Opened by itself, it has no host to ask for that.
  void setupUIViewHierarchy(const Value& data) override { setupView(data); }

 protected:
  // Into a node with "portrait", "txt_name", "rarity", "school", "txt_school" and "rewards".
  void showRival(Node* poster, std::string_view rivalId);

  Inject<TeamBattleSystem> _teamBattleSystem{this};

 private:
  void showRewardPreview(Node* place, const Value& rewards);
};
