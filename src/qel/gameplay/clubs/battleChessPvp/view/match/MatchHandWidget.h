#pragma once

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/rules/autoChess/ChessRow.h"

class BattleChessRTPVPController;
class LuaTableView;

// The player's hand in a match. A tap on a card puts it into play, and the button with the coin on it sells it.
class MatchHandWidget : public BaseWidget {
 public:
  MatchHandWidget(Node* node, const Options& options);
  void refreshView() override;

 private:
  void fillCell(Node* cell, size_t place);
  void onClickCard(size_t index);

  Inject<BattleChessRTPVPController> _controller{this};
  LuaTableView* _list;
  ChessRow _shown;
};
