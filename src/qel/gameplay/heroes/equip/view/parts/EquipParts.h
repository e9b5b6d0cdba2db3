#pragma once

#include "engine/nodes/Node.h"
#include "qel/rules/equip/EquipGrowth.h"

class BagSystem;
class Injectable;

// Small pieces that the equipment's screens share.
namespace EquipParts {

// Where the row of that index stands when so many are stacked around 0, the first on top.
float getStackedY(size_t index, size_t count, float rowHeight);
// The "icon", "txt_name" and "txt_value" of a row.
void showAttr(Node* row, const EquipAttr& attr);
// So many stars around the panel's middle, one panel width apart.
void showStars(Node* panel, int count, float scale = 1);
// A hammer's blow at the node's origin.
void playSparks(Node* place);
// A question that only its buttons answer.
void confirm(Injectable& screen, const std::string& content, Callback<void()> onConfirmed);

// The badges in the bag by suit, the better first: a list of {`item`, `count`}.
Value listBadges(const BagSystem& bagSystem);
// The same as icons take them: {`id`, `amount`}.
Value toIconInfos(const Value& badgeList);
// "Suit: Flame"
std::string describeSuit(std::string_view badgeId);
// The "txt_low" and "txt_high" of a panel on light ground: green where so many pieces give the bonus, hidden without a
// badge.
void showSuitBonuses(Node* panel, std::string_view badgeId, int suitCount = 0);
// The rows "effect_1" to "effect_3" of a panel, copies of "asset/ui/equip/magic_row".
inline constexpr size_t kMagicRows = 3;
Node* getMagicRow(Node* panel, size_t index);
void showMagicEffects(Node* panel, const Value& effects);

}  // namespace EquipParts
