#pragma once

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/gameplay/events/activity/play/dice/CorvelGoActivity.h"

class Clip;

// The board of the dice walk: a ring of cells with what lies on them, and the piece. Tests find a cell as
// "main.board.cell7".
class CorvelGoBoardWidget : public BaseWidget {
 public:
  struct Options {
    Ref<CorvelGoActivity> activity;
    // Called when the piece steps on the start.
    Callback<void()> onLap;
  };
  CorvelGoBoardWidget(Node* node, Options options);

  // Moves the piece on by that many cells.
  void refreshCorvelPos(int steps, Callback<void()> onArrived);

 private:
  void initMap();
  void initCorvelPos();
  Node* getCell(int cell) const;
  void showElement(int cell);
  void changeRoleImg(int cell);
  void beginStep();
  void refreshCorvelMap();

  Options _options;
  Node* _piece;
  Clip *_side = nullptr, *_front = nullptr, *_back = nullptr;
  // The cell on which the piece stands at the end of the current walk.
  int _cell;
};
