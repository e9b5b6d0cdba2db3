#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class LuaTableView;
class Node;
class PlayerFacts;

// Season rewards were shown and closed.
DEFINE_EVENT(EVT_ARENA_GETSEASONREWARDSCUESS);

// "You got": {`rewards` (a list of reward entries), `tips` (a line of text), `closeCallback`}. A tap closes it
// once everything stands. Closes with `kOK`.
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
  // Says it when the fragments are enough for somebody new, and leads to him.
  void showJoiningHero();
  void onStanding();

  Inject<PlayerFacts> _playerFacts{this};
  Value _data;
  LuaTableView* _table = nullptr;
  Node* _more = nullptr;
  bool _isStanding = false;
};
