#pragma once

#include <string_view>
#include <vector>

#include "foundation/Value.h"

class Node;
class ShopGoods;

// Parts that the screens of the shops have in common.
namespace ShopLook {

// Shows the icon of a reward. It takes no touches, so that they go to the cell around it.
void showIcon(Node* place, const Value& reward, float scale);

// Sets a "price" node of the layouts: the item's picture and the amount, or "Free" for 0. `isShort` makes it red, for a
// player who has too little.
void showPrice(Node* price, std::string_view itemId, int64_t amount, bool isShort = false);
void showMoneyPrice(Node* price, std::string_view payId);
// Sets the price of a time-limited pack, which may cost money.
void showPackPrice(Node* price, const ShopGoods& goods);
// Sets a "discount" node of the layouts. Hides it if the goods have no discount.
void showDiscount(Node* badge, const ShopGoods& goods);

// Fades the nodes in, one after the other.
void runAppearAction(const std::vector<Node*>& nodes);

}  // namespace ShopLook
