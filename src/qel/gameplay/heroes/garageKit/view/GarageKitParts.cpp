/*
 * Draws a figure's portrait, a skill's name and a skill's icon into nodes that the caller owns.
 * The functions keep no state, so they can be called again on the same node to update it. Labels
 * and colours of skill levels come from two tables that share one index, made by toLabelledLevel.
 */
#include "qel/gameplay/heroes/garageKit/view/GarageKitParts.h"

#include <algorithm>

#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/gameplay/heroes/garageKit/model/GarageKitSchool.h"
#include "qel/gameplay/heroes/hero/view/widgets/HeroParts.h"

namespace {

// Levels outside the table get its nearest end: with 11 entries, 14 becomes 10 and -1 becomes 0.
// The lower bound is applied before the cast, since a negative number would turn into a huge
// size_t and end up at the last entry. The colour table must be at least as long as this one.
size_t toLabelledLevel(int level) {
  return std::min(static_cast<size_t>(std::max(level, 0)), std::size(GarageKitSchoolSkillLvDesc) - 1);
}

}  // namespace

void GarageKitParts::showFigure(Node* area, const GarageKitHero& figure) {
  constexpr double kUsualScale = 0.25;
  area->removeAllChildren();
  area->setGray(!figure.getIsActive());
  const Ref<Image> picture =
      RoleFactory::createSingleRolePic(StringFormat("Model_{}", figure.getHeroId()), RolePicType::kMiniPortrait);
  // Without a picture the area stays empty, but its old content is already gone.
  if (!picture) return;
  const Value& show = figure.getHeroShow();
  picture->setScale(static_cast<float>(show["scale"].asNumber(kUsualScale)));
  picture->setAnchorPoint({0.5f, 0});
  // The offset counts from the middle of the area's lower edge: in an area 100 wide, an x offset
  // of 10 gives 60.
  picture->setPosition(area->getWidth() / 2 + static_cast<float>(show["offset"][0].asNumber()),
                       static_cast<float>(show["offset"][1].asNumber()));
  area->addChild(picture);
}

std::string GarageKitParts::getSkillLevelLabel(int level) { return GarageKitSchoolSkillLvDesc[toLabelledLevel(level)]; }

void GarageKitParts::showSkillName(Text* label, const GarageKitSchoolSkill& skill, int level) {
  const Value& nameKey = ConfigReader::getDataByNameIdAndKey("Skill", skill.getSkillId(), "Name");
  label->setString(Strings::get(nameKey.text()) + '.' + getSkillLevelLabel(level));
  label->setTextColor(
      GameStyle::getGarageKitSkillNameColor(static_cast<int>(GarageKitSchoolSkillLvColor[toLabelledLevel(level)])));
}

void GarageKitParts::showSkillIcon(Node* place, const GarageKitSchoolSkill& skill, float scale) {
  const Value info = Value::map({{"id", skill.getSkillId()}});
  ui::putInto(place, IconFactory::createSkillIcon(info, {.singleShowIcon = true}), scale);
  place->setGray(skill.getLevel() <= 0);
}
