#pragma once

#include "engine/nodes/Node.h"
#include "qel/rules/equip/EquipGrowth.h"

class BagSystem;
class Injectable;

// Small parts that several of the equipment screens use.
namespace EquipParts {

// Returns the y of the row with that index if `count` rows are stacked around 0, the first on top.
float getStackedY(size_t index, size_t count, float rowHeight);
// Fills the "icon", "txt_name" and "txt_value" of a row.
void showAttr(Node* row, const EquipAttr& attr);
// Puts that many stars in a row around the panel's middle, one panel width apart.
void showStars(Node* panel, int count, float scale = 1);
// Plays the sparks of a hammer's blow at the node's origin.
void playSparks(Node* place);
// Asks the player a question. A tap beside it doesn't close it.
void confirm(Injectable& screen, const std::string& content, Callback<void()> onConfirmed);

// Returns the magic badges in the bag, sorted by suit, the better ones first: a list of {`item`, `count`}.
Value listBadges(const BagSystem& bagSystem);
// Turns the list of `listBadges` into icon data, {`id`, `amount`}.
Value toIconInfos(const Value& badgeList);
// Returns a text such as "Suit: Flame".
std::string describeSuit(std::string_view badgeId);
// Shows the bonuses of the badge's suit in "txt_low" and "txt_high" of a panel on light ground. A bonus is green if
// `suitCount` pieces are enough for it. Without a badge the texts are hidden.
void showSuitBonuses(Node* panel, std::string_view badgeId, int suitCount = 0);
// A panel shows magic in the rows "effect_1" to "effect_3", which are copies of "asset/ui/equip/magic_row".
inline constexpr size_t kMagicRows = 3;
Node* getMagicRow(Node* panel, size_t index);
void showMagicEffects(Node* panel, const Value& effects);

}  // namespace EquipParts
