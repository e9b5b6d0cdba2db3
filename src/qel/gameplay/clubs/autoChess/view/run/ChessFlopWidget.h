#pragma once

#include <set>

#include "qel/assets/widgets/BaseWidget.h"

class AutoChessSystem;
class DevelopSystem;

// Seven cards face down after a run: three are turned for free, the others for diamonds. Positions count from 1.
class ChessFlopWidget : public BaseWidget {
 public:
  struct Options {
    // A tap beside the cards, once the free ones are turned.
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
