#pragma once

#include <optional>

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/rules/autoChess/ChessSeat.h"

// The seven slots. A tap on a card opens its sell button, and in a match the arrows that move it. Slots count from 0.
class ChessSlotsWidget : public BaseWidget {
 public:
  struct Options {
    // Lies over the whole screen and lets touches through: its next one closes the open button.
    Node* catcher = nullptr;
    Callback<bool(size_t slot)> mayOpen;
    Callback<void(size_t slot)> onSell;
    // Without it there are no arrows.
    Callback<void(size_t from, size_t to)> onMove;
  };

  ChessSlotsWidget(Node* node, Options options);
  void refresh(const ChessSeat& seat);
  // Nothing closes all.
  void open(std::optional<size_t> slot);

 private:
  Node* getSlot(size_t slot);
  void bindSlot(size_t slot);
  void onClickCard(size_t slot);
  void onTouchCatcher();

  Options _options;
  std::optional<size_t> _open;
  size_t _openSlotCount = kChessSlotCount;
};
