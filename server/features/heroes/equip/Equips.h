#pragma once

#include "qel/rules/equip/EquipGrowth.h"
#include "server/core/Call.h"

// The player's equipment: "develop.equips", uid to {id, level, star, owner, ts, enchant {itemId, effect}}; a hero's
// "equips" are position to uid or "". As a reward, an id of "EquipBase" goes through `Payout`.
//
// A changed piece is set whole, and none of its fields is ever erased: the game takes that for the end of the piece.
namespace Equips {

inline void require(bool isSo, EquipProblem problem) { Parameters::require(isSo, static_cast<int>(problem)); }

// Refuses a uid that isn't his.
Value requirePiece(const Record& player, std::string_view uid);
// Empty where he wears nothing.
std::string getWornUid(const Record& player, std::string_view heroId, int position);
int64_t getRoom(const Record& player);

// A new piece, whatever he has decomposed automatically; gives its uid. Refuses an unknown id, or a full bag.
std::string add(Record& player, std::string_view equipId);
// These ask no price. The star is kept between its first and its last, the level within the star's limit.
void raiseTo(Record& player, const std::string& uid, int level, int star = 0);
void setField(Record& player, const std::string& uid, std::string_view field, Value value);
// Takes it off its wearer first.
void remove(Record& player, const std::string& uid);

// Takes it from its wearer; what the hero wore there goes to the bag. Refuses a piece that isn't for him.
void wear(Record& player, const std::string& heroId, const std::string& uid);
// False when nothing was there.
bool takeOff(Record& player, std::string_view heroId, int position);

// Gives a list of {id, amount}, and answers with what came.
Value giveBack(Record& player, const Value& costs);

}  // namespace Equips
