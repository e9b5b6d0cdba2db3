#pragma once

#include <set>

#include "qel/assets/widgets/BaseWidget.h"

class AutoChessSystem;
class DevelopSystem;

// The seven reward cards after a run, face down. The player may turn over three for free, and the others for diamonds.
// Positions count from 1.
class ChessFlopWidget : public BaseWidget {
 public:
  struct Options {
    // Called when the player taps beside the cards after turning over the free ones.
    Callback<void()> onLeave;
  };

  ChessFlopWidget(Node* node, Options options) : BaseWidget(node), _options(std::move(options)) {}
  void open();

 private:
  Node* getCard(int position) const;
  void onClickCard(int position);
  void onFlopped(const Event& event);
  void turn(int position, const std::string& cardId);
  void showPrices();

  Inject<AutoChessSystem> _autoChessSystem{this};
  Inject<DevelopSystem> _developSystem{this};
  Options _options;
  Node* _cards = nullptr;
  int _flopCount = 0;
  std::set<int> _flopped;
};
