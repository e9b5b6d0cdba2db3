#pragma once

#include "qel/rules/teamGrowth/ImprintRules.h"

class Node;
class TextFloatWidget;
class ViewPart;

// Small pieces that the imprints' screens share.
namespace ImprintParts {

// For `IconFactory::createIcon`.
Value describeIcon(const SignetRecord& piece);
// As large as the place. Held, it tells what it is and how many of them the player has.
void showIcon(ViewPart& screen, Node* place, const SignetRecord& piece);
std::string getPieceName(std::string_view pieceId);
std::string getLevelText(int level);
int64_t getCombat(const SignetRecord& piece);
std::string getCombatText(const SignetRecord& piece);
// "+20%"
std::string getRateText(double rate);
// How far a piece is on its way to the next level: as "30/80", and from 0 to 100.
std::string getExpText(const SignetRecord& piece);
float getExpPercent(const SignetRecord& piece);
// One for each awakening there is, around the node's origin; lit for those behind the school.
void showAwakeStars(Node* place, int awakeLevel, float size);
// Lets what rose float up. Both have the shown values by attribute type; false: none rose.
bool floatRises(TextFloatWidget& floats, const Value& before, const Value& after);

}  // namespace ImprintParts
