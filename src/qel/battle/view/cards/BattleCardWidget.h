#pragma once

#include <optional>
#include <string>

#include "qel/assets/widgets/BaseWidget.h"

enum class CardUseState { Removed = -1, Normal = 0, InUse = 1, Used = 2 };

// A card on the bottom bar of the battle screen.
class BattleCardWidget : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;

  const std::string& getId() const { return _id; }
  // The card's place among the cards of its fighter, or among those of the substitutes; counts from 1.
  int getIdx() const { return _idx; }
  void setIdx(int idx) { _idx = idx; }
  CardUseState getUseState() const { return _useState; }
  void setUseState(CardUseState state) { _useState = state; }
  bool isNormalState() const { return _useState == CardUseState::Normal; }

  void reloadIconImage(std::string_view path);
  // Draws the card in its usual order again, and moves it to the position if one is given.
  void restoreNormalState(std::optional<Vec2> position = {});
  // Returns a copy of the card's picture that takes no touches.
  Ref<Node> cloneView();

 protected:
  // Returns the picture of the star with that number, from 1. A star is red if its number is below `innerAttrPage`, the
  // hero's open page of inner attributes. All stars are red if the last page is full.
  static std::string_view starPicture(int number, int innerAttrPage, bool isFull);

  std::string _id;

 private:
  int _idx = 0;
  CardUseState _useState = CardUseState::Normal;
};
