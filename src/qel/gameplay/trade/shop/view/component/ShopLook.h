#pragma once

#include <string_view>
#include <vector>

#include "foundation/Value.h"

class Node;
class ShopGoods;

// What the screens of the shops share.
namespace ShopLook {

// It takes no touches: they belong to the cell around it.
void showIcon(Node* place, const Value& reward, float scale);

// On a "price" of the layouts: the currency's picture and the amount, red when he holds too little; "Free" for 0.
void showPrice(Node* price, std::string_view itemId, int64_t amount, bool isShort = false);
void showMoneyPrice(Node* price, std::string_view payId);
// A pack's price, in money or not; and its discount on a "discount".
void showPackPrice(Node* price, const ShopGoods& goods);
void showDiscount(Node* badge, const ShopGoods& goods);

// Each fades in a little after the one before.
void runAppearAction(const std::vector<Node*>& nodes);

}  // namespace ShopLook
