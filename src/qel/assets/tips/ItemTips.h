#pragma once

#include <optional>

#include "qel/assets/tips/ItemTipsMediator.h"

class BaseIconWidget;
class ViewPart;

struct ItemTipOptions {
  // Only after 0.1 s and when the icon lies still: for icons in lists.
  bool needDelay = false;
  // No tip once the finger moves.
  bool stopActionWhenMove = false;
  // Whether the touch ends at the icon. By default it goes on to the list beneath with `needDelay`.
  std::optional<bool> swallowTouches;
  std::optional<ItemTipsDirection> direction;
};

namespace IconFactory {

// Shows what the icon is while the finger lies on it, after a mere tap until the next one, over the whole screen:
// `IconFactory::bindTouchHander(icon, this, reward)`. The record is a reward, an item or a skill.
void bindTouchHander(BaseIconWidget* icon, ViewPart* screen, const Value& info, const ItemTipOptions& options = {});

}  // namespace IconFactory

// By hand. There is one tip at a time.
void showItemTips(ViewPart& screen, Node* icon, const Value& info, const ItemTipOptions& options = {});
void hideItemTips(ViewPart& screen);
