#pragma once

#include <string>

class GarageKitHero;
class GarageKitSchoolSkill;
class Node;
class Text;

// Small pieces that the garage kits' screens share.
namespace GarageKitParts {

// In place of what the area holds, standing on the middle of its lower edge; grey until it is active.
void showFigure(Node* area, const GarageKitHero& figure);
// "Sea Legs.II", in the colour of that level.
void showSkillName(Text* label, const GarageKitSchoolSkill& skill, int level);
// Grey at level 0.
void showSkillIcon(Node* place, const GarageKitSchoolSkill& skill, float scale);
std::string getSkillLevelLabel(int level);

}  // namespace GarageKitParts
