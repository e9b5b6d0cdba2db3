#pragma once

#include <optional>

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/rules/autoChess/ChessRow.h"

class LuaTableView;

// The cards that the player has bought in a run and not yet played. The player can drag a card onto the table, but
// can't scroll the list, which moves by itself when a card is selected or none is in sight.
class ChessHandWidget : public BaseWidget {
 public:
  struct Options {
    // The cards to show. They must live longer than the widget.
    const ChessRow* cards = nullptr;
    // Called when the player selects a card while none is selected.
    Callback<void()> onFirstSelect;
    // The node onto which cards can be dropped, and the function that is called with the dropped card's position, from
    // 1.
    Node* table = nullptr;
    Callback<void(size_t)> onDrop;
  };

  ChessHandWidget(Node* node, Options options);
  // Shows the cards anew, with none selected.
  void refreshView() override;
  // Returns the position of the selected card, from 1.
  std::optional<size_t> getSelected() const { return _selected; }

 private:
  void fillCell(Node* cell, size_t place);
  void showSomeCard();
  void showSelection(Node* cell, size_t position) const;
  void onTouchCard(Node* card, TouchEventType type, size_t position);
  void drag(Node* card, size_t position);
  void drop(Node* card, size_t position);
  void select(size_t position);
  void moveIntoView(size_t position);
  void closeItemTip();

  Options _options;
  LuaTableView* _list;
  std::optional<size_t> _selected;
  // The farthest distance of the finger, upwards or downwards, from where the touch began.
  float _travel = 0;
  // The picture of the card that the player drags.
  Ref<Node> _dragged;
};
