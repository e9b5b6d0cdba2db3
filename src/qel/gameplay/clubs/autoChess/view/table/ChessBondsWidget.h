#pragma once

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/rules/autoChess/ChessBonds.h"

// Shows the first five active bonds in a row, and by how many percent all bonds together raise the combat. A bond is
// the bonus for several cards of one sect or type. While the button is held, a panel describes all bonds.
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
  // Returns the width of the widest line.
  float writeLines(const std::vector<Line>& lines);
  void resizePanel(Size size);
};
