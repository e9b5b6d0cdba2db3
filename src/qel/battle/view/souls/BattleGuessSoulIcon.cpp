/*
 * Builds the view of one soul from its id and level. The factory's icon goes under `icon`, and two
 * config lookups, first the soul and then the skill it names, give the label. The soul's `Star`
 * picks the colour of the name and the picture of the grade.
 */
#include "qel/battle/view/souls/BattleGuessSoulIcon.h"

#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "engine/widgets/Layouts.h"
#include "foundation/Format.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"

namespace {

constexpr float kIconScale = 0.6f;

// The looks of souls with one to five stars. The first two are the same.
struct Grade {
  int picture;
  Color name;
};
constexpr Grade kGrades[] = {
    {2, {15, 255, 19}}, {2, {15, 255, 19}}, {3, {28, 198, 255}}, {4, {208, 0, 226}}, {5, {255, 0, 0}}};

}  // namespace

Ref<Node> BattleGuessSoulIcon::createIconNode() { return Layouts::load("asset/ui/BattleSoulIcon.csb"); }

BattleGuessSoulIcon::BattleGuessSoulIcon(Node* node, const std::string& soulId, int level, bool isNameHidden)
    : BaseWidget(node) {
  Ref<Node> icon = IconFactory::createHeroSoulIcon(Value::map({{"lock", false}, {"id", soulId}, {"level", level}}));
  icon->setScale(kIconScale);
  child("icon")->addChild(icon);

  const Value& soul = ConfigReader::getRecordById("HeroSoulLib", soulId);
  const Value& skill = ConfigReader::getRecordById("Skill", soul["SoulSkill"].text());
  auto* name = child<Text>("name");
  name->setVisible(!isNameHidden);
  if (!skill["Name"].text().empty()) name->setString(Strings::get(skill["Name"].text()));
  // A star outside 1 to 5 hides the grade and leaves the colour of the name as it was. With 3
  // stars, `kGrades[2]` gives the picture "img_LoadingSoul_rare3.png".
  const int64_t star = soul["Star"].asInt();
  const bool isGraded = star >= 1 && star <= static_cast<int64_t>(std::size(kGrades));
  child("quality")->setVisible(isGraded);
  if (!isGraded) return;
  const Grade& grade = kGrades[star - 1];
  name->setTextColor(grade.name);
  child<Image>("quality")->setPicture(StringFormat("img_LoadingSoul_rare{}.png", grade.picture));
}
