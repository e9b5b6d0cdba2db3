#pragma once

#include "qel/rules/teamGrowth/ImprintRules.h"

class Node;
class TextFloatWidget;
class ViewPart;

// Small parts that several of the imprints' screens use.
namespace ImprintParts {

// Returns the piece as `IconFactory::createIcon` takes it.
Value describeIcon(const SignetRecord& piece);
// Fills the place with the piece's icon. While it is held, it tells what the piece is and how many the player has.
void showIcon(ViewPart& screen, Node* place, const SignetRecord& piece);
std::string getPieceName(std::string_view pieceId);
std::string getLevelText(int level);
int64_t getCombat(const SignetRecord& piece);
std::string getCombatText(const SignetRecord& piece);
// Returns a text such as "+20%".
std::string getRateText(double rate);
// How much of the experience for its next level a piece has gathered: as "30/80", and in percent. At the highest level
// these are a text that says so, and 100.
std::string getExpText(const SignetRecord& piece);
float getExpPercent(const SignetRecord& piece);
// Shows a star for each awakening that a school can have, around the node's origin. Those of past awakenings are lit.
void showAwakeStars(Node* place, int awakeLevel, float size);
// Lets the attributes that have risen float up. `before` and `after` are the shown values by attribute type. Returns
// false if none has risen.
bool floatRises(TextFloatWidget& floats, const Value& before, const Value& after);

}  // namespace ImprintParts
