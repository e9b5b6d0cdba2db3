#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class LuaTableView;

// A list of cards in rows, as wide as its node. Tests find a card as "grid.0.card2", in which the row counts from 0 and
// the card from 1.
class CardGridWidget : public BaseWidget {
 public:
  struct Options {
    int columns = 4;
    float rowHeight = 0, cardScale = 1;
    Callback<size_t()> count;
    Callback<Ref<Node>(int index)> makeCard;
    // Returns true if the card is chosen, and so has a bright frame.
    Callback<bool(int index)> isChosen;
    Callback<void(int index)> onTap;
    // A touch that moves this far or farther isn't a tap. If 0, every touch is one.
    float dragDistance = 0;
  };

  CardGridWidget(Node* node, Options options);
  void reload(bool keepsOffset = false);
  // Updates only the frames of the chosen cards.
  void showChosen();
  LuaTableView* getTable() const { return _table; }

 private:
  Ref<Node> makeRow() const;
  void fillRow(Node* row, int rowIndex);
  void onTouchCard(Node* place, TouchEventType type);

  Options _options;
  LuaTableView* _table;
};
