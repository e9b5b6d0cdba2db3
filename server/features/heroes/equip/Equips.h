#pragma once

#include "qel/rules/equip/EquipGrowth.h"
#include "server/core/Call.h"

// The player's equipment, "develop.equips": uid to {id, level, star, owner, ts, enchant {itemId, effect}}. A hero's
// "equips" map positions to uids, or to "". Equipment as a reward is an id of "EquipBase" and goes through `Payout`.
//
// A changed piece is always set as a whole, and none of its fields is ever erased, since the game would then remove the
// piece.
namespace Equips {

inline void require(bool isSo, EquipProblem problem) { Parameters::require(isSo, static_cast<int>(problem)); }

// Refuses the request if the player has no such piece.
Value requirePiece(const Record& player, std::string_view uid);
// Returns "" if the hero wears nothing there.
std::string getWornUid(const Record& player, std::string_view heroId, int position);
int64_t getRoom(const Record& player);

// Adds a new piece and returns its uid, even if the player has pieces of its rarity decomposed automatically. Refuses
// the request if the id is unknown or the bag is full.
std::string add(Record& player, std::string_view equipId);
// Raises a piece at no cost. The star is kept between the piece's first and last one, the level within the star's
// limit.
void raiseTo(Record& player, const std::string& uid, int level, int star = 0);
void setField(Record& player, const std::string& uid, std::string_view field, Value value);
// Removes a piece for good, also from the hero who wears it.
void remove(Record& player, const std::string& uid);

// Lets the hero wear a piece, even if another hero wears it now. What the hero wore at that position goes to the bag.
// Refuses the request if the player lacks the piece or the hero, or if the piece isn't for this hero.
void wear(Record& player, const std::string& heroId, const std::string& uid);
// Returns false if the hero wore nothing there.
bool takeOff(Record& player, std::string_view heroId, int position);

// Gives the player a list of {id, amount}, and returns what the player got.
Value giveBack(Record& player, const Value& costs);

}  // namespace Equips
