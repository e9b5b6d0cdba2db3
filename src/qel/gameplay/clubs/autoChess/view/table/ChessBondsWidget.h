#pragma once

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/rules/autoChess/ChessBonds.h"

// The row of the first five active bonds with their total, and the panel that tells of all while its button is held.
class ChessBondsWidget : public BaseWidget {
 public:
  ChessBondsWidget(Node* node, const Options& options);
  void refresh(const ChessBonds& bonds);

 private:
  struct Line {
    std::string text;
    bool isActive;
  };
  void onTouchButton(Node* button, TouchEventType type);
  void showInRow(Node* place, const ChessBonds::Bond& bond);
  // Gives the width of the widest.
  float writeLines(const std::vector<Line>& lines);
  void resizePanel(Size size);
};
