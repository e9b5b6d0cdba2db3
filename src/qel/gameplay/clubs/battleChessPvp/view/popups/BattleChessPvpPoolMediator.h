#pragma once

#include <set>

#include "qel/base/view/QelPopupViewMediator.h"

class BagSystem;
class BattleChessPvpSystem;
class CardGridWidget;

// The cards that the player's shop may offer in a match. The player ticks them among the cards that they own, and can
// buy the season's card.
class BattleChessPvpPoolMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  bool owns(const std::string& chessId) const;
  Ref<Node> makeCard(const std::string& chessId);
  bool isValid() const;
  void refreshView();
  void onClickCard(const std::string& chessId);
  void askToBuy(const std::string& chessId);
  void onClickSave();

  Inject<BattleChessPvpSystem> _pvpSystem{this};
  Inject<BagSystem> _bagSystem{this};
  std::vector<std::string> _cards;
  std::set<std::string> _ticked;
  CardGridWidget* _grid = nullptr;
};
