#pragma once

#include <string>

class GarageKitHero;
class GarageKitSchoolSkill;
class Node;
class Text;

// Small parts that several of the garage kits' screens use.
namespace GarageKitParts {

// Shows the figure in the area, in place of what was there. It is grey until it is active.
void showFigure(Node* area, const GarageKitHero& figure);
// Shows name and level, such as "Sea Legs.II", in the colour of the level.
void showSkillName(Text* label, const GarageKitSchoolSkill& skill, int level);
// Shows the skill's icon. It is grey at level 0.
void showSkillIcon(Node* place, const GarageKitSchoolSkill& skill, float scale);
std::string getSkillLevelLabel(int level);

}  // namespace GarageKitParts
