#pragma once

#include <optional>

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/rules/autoChess/ChessSeat.h"

// The seven slots in which the player's cards fight. A tap on a card opens its button for selling, and in battle chess
// the arrows that move it. Slots count from 0.
class ChessSlotsWidget : public BaseWidget {
 public:
  struct Options {
    // A node over the whole screen that lets touches through. A touch beside the open card closes its buttons.
    Node* catcher = nullptr;
    Callback<bool(size_t slot)> mayOpen;
    Callback<void(size_t slot)> onSell;
    // Called when the player taps one of the arrows that move a card. If it is empty, there are no arrows.
    Callback<void(size_t from, size_t to)> onMove;
  };

  ChessSlotsWidget(Node* node, Options options);
  void refresh(const ChessSeat& seat);
  // Opens the buttons of a slot, or closes all if `slot` is std::nullopt.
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
