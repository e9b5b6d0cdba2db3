#pragma once

#include <optional>
#include <string>

#include "qel/assets/widgets/BaseWidget.h"

enum class CardUseState { Removed = -1, Normal = 0, InUse = 1, Used = 2 };

// A card on the battle's bottom bar.
class BattleCardWidget : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;

  const std::string& getId() const { return _id; }
  // Its place in the owner's row, from 1.
  int getIdx() const { return _idx; }
  void setIdx(int idx) { _idx = idx; }
  CardUseState getUseState() const { return _useState; }
  void setUseState(CardUseState state) { _useState = state; }
  bool isNormalState() const { return _useState == CardUseState::Normal; }

  void reloadIconImage(std::string_view path);
  // Back into its layer, and to that position.
  void restoreNormalState(std::optional<Vec2> position = {});
  // A picture of the card, which takes no touches.
  Ref<Node> cloneView();

 protected:
  // Star `number` of a hero at that page of inner attributes.
  static std::string_view starPicture(int number, int innerAttrPage, bool isFull);

  std::string _id;

 private:
  int _idx = 0;
  CardUseState _useState = CardUseState::Normal;
};
