#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class LuaTableView;

// Cards in rows that scroll, as wide as the node. Tests find one as "grid.0.card2": row from 0, column from 1.
class CardGridWidget : public BaseWidget {
 public:
  struct Options {
    int columns = 4;
    float rowHeight = 0, cardScale = 1;
    Callback<size_t()> count;
    Callback<Ref<Node>(int index)> makeCard;
    // Gives it a bright frame.
    Callback<bool(int index)> isChosen;
    Callback<void(int index)> onTap;
    // A touch that travels this far is no tap; 0: any is.
    float dragDistance = 0;
  };

  CardGridWidget(Node* node, Options options);
  void reload(bool keepsOffset = false);
  // Only the frames, of the rows in sight.
  void showChosen();
  LuaTableView* getTable() const { return _table; }

 private:
  Ref<Node> makeRow() const;
  void fillRow(Node* row, int rowIndex);
  void onTouchCard(Node* place, TouchEventType type);

  Options _options;
  LuaTableView* _table;
};
