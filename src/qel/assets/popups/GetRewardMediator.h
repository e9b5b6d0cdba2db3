#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class LuaTableView;
class Node;
class PlayerFacts;

// The popup that shows received rewards has been closed.
DEFINE_EVENT(EVT_ARENA_GETSEASONREWARDSCUESS);

// Shows what the player got: {`rewards` (a list), `tips` (a line of text), `closeCallback`}. A tap closes it once its
// opening animation has ended, but not a tap on a list so long that it scrolls. Closes with the `response` `kOK`.
//
//   _developSystem->showRewards(rewards);  // opens "getRewardView" with {`rewards`}
class GetRewardMediator : public QelPopupViewMediator {
 public:
  void onRegister() override;
  void enterWithData(const Value& data) override;
  void onTouchMaskLayer() override;
  void close(const Value& data = {}) override;
  const Value& getRewards() const { return _data["rewards"]; }

 private:
  void showRewards(const Value& rewards);
  void fillRow(Node* row, int index);
  void showWhetherMore();
  // If the player now has enough fragments for a new hero, says so and offers a button that leads to the hero.
  void showJoiningHero();
  void onStanding();

  Inject<PlayerFacts> _playerFacts{this};
  Value _data;
  LuaTableView* _table = nullptr;
  Node* _more = nullptr;
  bool _isStanding = false;
};
