#pragma once

#include <optional>

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/rules/autoChess/ChessRow.h"

class LuaTableView;

// The cards that a run has bought and not played. The list itself can't be dragged: it moves to the card that is
// selected. A card can, onto the table.
class ChessHandWidget : public BaseWidget {
 public:
  struct Options {
    // Lives longer than the widget.
    const ChessRow* cards = nullptr;
    // When a card is selected while none was.
    Callback<void()> onFirstSelect;
    // Where cards may be dropped; and the place of the one that was, from 1.
    Node* table = nullptr;
    Callback<void(size_t)> onDrop;
  };

  ChessHandWidget(Node* node, Options options);
  // With no card selected.
  void refreshView() override;
  // From 1.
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
  // The farthest that the finger has been above or below where it came down.
  float _travel = 0;
  // What follows the finger.
  Ref<Node> _dragged;
};
