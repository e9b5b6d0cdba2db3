#pragma once

#include "engine/nodes/Node.h"
#include "qel/base/view/QelAreaViewMediator.h"

class TeamBattleSystem;

// Base of the two pages that the screen of the team battle embeds. The screen makes a new page at
// `EVT_TB_UPDATEDATA_SUCC`, and when the player joins or leaves a team.
class TeamBattlePageMediator : public QelAreaViewMediator {
 public:
  virtual void setupView(const Value& data) = 0;
  // Called if the page is opened by itself, without the screen that would call `setupView`.
  void setupUIViewHierarchy(const Value& data) override { setupView(data); }

 protected:
  // Shows a rival on a node with the children "window.portrait", "txt_name", "rarity", "school", "txt_school" and
  // "rewards".
  void showRival(Node* poster, std::string_view rivalId);

  Inject<TeamBattleSystem> _teamBattleSystem{this};

 private:
  void showRewardPreview(Node* place, const Value& rewards);
};
