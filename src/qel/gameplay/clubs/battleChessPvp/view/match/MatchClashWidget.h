#pragma once

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/rules/autoChess/ChessCard.h"

class AutoChessCard;

// The rival's row above the player's: as he last fought, or in a clash, where the front cards rush at each other.
class MatchClashWidget : public BaseWidget {
 public:
  struct Options {
    // The last card has fallen.
    Callback<void()> onDecided;
  };

  MatchClashWidget(Node* node, Options options) : BaseWidget(node), _options(std::move(options)) {}

  void showRival(const std::string& name, const ChessSlots& lastFought);
  // One of the `clashes` of BattleChessProtocol.
  void play(const Value& clash, size_t ownSide, const std::string& rivalName);
  bool isUndecided() const { return _isUndecided; }

 private:
  using Row = std::vector<AutoChessCard*>;
  void clear();
  Row layRow(const char* path, const ChessCards& cards);
  void meet(const Value& meeting);
  void showVerdict(int64_t ownLivesLost, int64_t rivalLivesLost);
  void showBanner(const std::string& text, Color color);

  Options _options;
  // By the clash's sides.
  std::array<Row, 2> _rows;
  bool _isUndecided = false;
};
