#pragma once

#include "qel/assets/widgets/LuaTableView.h"
#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/gameplay/contests/tournament/controller/ZyvFightSystem.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"

// The strongest entrants with their odds. The player bets on one of them.
class ZyvFightGuessMediator : public QelAreaViewMediator {
 public:
  void onRegister() override;
  void setupUIViewHierarchy(const Value& data) override;

 private:
  void readList();
  void fillRow(Node* row, int index);
  void placeBet(int index, int bettingType);
  void stampRow(int index, int bettingType);
  void onStamped();
  void onBettingEnded();
  void onReconnected();
  void onNewDay() { dismiss(); }

  Inject<BagSystem> _bagSystem{this};
  Inject<ZyvFightSystem> _system{this};
  std::vector<ZyvFightPlayer> _players;
  LuaTableView* _list = nullptr;
  bool _isFinished = true;
  // True from the request until it fails, or until the stamp has fallen.
  bool _isBetting = false;
};
