#pragma once

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/gameplay/events/activity/play/dice/CorvelGoActivity.h"

class Clip;

// The ring of cells with what lies on them, and the piece that walks it. Tests find a cell as "board.cell7".
class CorvelGoBoardWidget : public BaseWidget {
 public:
  struct Options {
    Ref<CorvelGoActivity> activity;
    // The piece has stepped on the start.
    Callback<void()> onLap;
  };
  CorvelGoBoardWidget(Node* node, Options options);

  // Walks so many cells on.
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
  // Where the piece stands once the walk is over.
  int _cell;
};
