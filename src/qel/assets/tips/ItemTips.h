#pragma once

#include <optional>

#include "qel/assets/tips/ItemTipsMediator.h"

class BaseIconWidget;
class ViewPart;

struct ItemTipOptions {
  // True for icons in lists: the tip appears only after 0.1 s, and if the icon lies still.
  bool needDelay = false;
  // True if the tip disappears once the finger moves.
  bool stopActionWhenMove = false;
  // False if the touch goes on to the list beneath the icon. By default it does if `needDelay` is true.
  std::optional<bool> swallowTouches;
  std::optional<ItemTipsDirection> direction;
};

namespace IconFactory {

// Shows what the icon is while a finger lies on it; after a mere tap, until the next tap. The tip lies over the whole
// screen: `IconFactory::bindTouchHander(icon, this, reward)`. The record is a reward, an item or a skill.
void bindTouchHander(BaseIconWidget* icon, ViewPart* screen, const Value& info, const ItemTipOptions& options = {});

}  // namespace IconFactory

// Show and hide a tip without a touch. There is one tip at a time.
void showItemTips(ViewPart& screen, Node* icon, const Value& info, const ItemTipOptions& options = {});
void hideItemTips(ViewPart& screen);
