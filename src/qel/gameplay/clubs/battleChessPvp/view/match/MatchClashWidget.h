#pragma once

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/rules/autoChess/ChessCard.h"

class AutoChessCard;

// The cards of a rival above the player's. Shows the cards with which the rival last fought, or plays a clash, in which
// the front cards rush at each other.
class MatchClashWidget : public BaseWidget {
 public:
  struct Options {
    // Called when the clash is decided and the last card has fallen.
    Callback<void()> onDecided;
  };

  MatchClashWidget(Node* node, Options options) : BaseWidget(node), _options(std::move(options)) {}

  void showRival(const std::string& name, const ChessSlots& lastFought);
  // Plays one of the `clashes` that BattleChessProtocol describes.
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
  // The cards of both sides, in the order of the clash's `sides`.
  std::array<Row, 2> _rows;
  bool _isUndecided = false;
};
