/*
 * Builds the small pieces of display that the imprint screens share: icons, level, combat and
 * experience texts, awakening stars and floating attribute gains. The functions keep no state of
 * their own; what they show comes from the record or values passed in, together with the rules,
 * config and text tables. The node builders empty their place before filling it, so a screen can
 * call them again on each refresh.
 */
#include "qel/gameplay/heroes/imprint/view/ImprintParts.h"

#include "engine/nodes/Image.h"
#include "foundation/Format.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/tips/ItemTips.h"
#include "qel/assets/widgets/TextFloatWidget.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/HeroAttrTypeConfig.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/imprint/controller/NewSchoolImprintSystem.h"
#include "qel/gameplay/shared/popups/AttrLines.h"
#include "qel/rules/RewardType.h"
#include "qel/utils/qelAudio.h"

namespace ImprintParts {

Value describeIcon(const SignetRecord& piece) {
  return Value::map({{"type", RewardType::kSignet}, {"id", piece.id}, {"level", piece.level}});
}

void showIcon(ViewPart& screen, Node* place, const SignetRecord& piece) {
  const Ref<IconWidget> icon = IconFactory::createIcon(describeIcon(piece));
  icon->setName("piece");
  place->removeAllChildren();
  GameStyle::addToCenterWithAutoScale(place, icon);
  IconFactory::bindTouchHander(icon.get(), &screen, describeIcon(piece));
}

std::string getPieceName(std::string_view pieceId) {
  return Strings::get(ImprintRules::getPieceConfig(pieceId)["Name"].text());
}

std::string getLevelText(int level) { return Strings::get("Signet_Add_Text18", {{"levl", level}}); }

int64_t getCombat(const SignetRecord& piece) {
  return NewSchoolImprintSystem::getAttrCombat(getPieceAttributes(piece.id, piece.level));
}

std::string getCombatText(const SignetRecord& piece) {
  return Strings::get("Signet_Combat", {{"combat", getCombat(piece)}});
}

std::string getRateText(double rate) { return "+" + AttrLines::toPercent(rate); }

std::string getExpText(const SignetRecord& piece) {
  if (piece.level >= ImprintRules::getMaxLevel(piece.id)) return Strings::get("Signet_AtTop");
  return StringFormat("{}/{}", piece.currExp, ImprintRules::getNextExp(piece.id, piece.level));
}

float getExpPercent(const SignetRecord& piece) {
  // Leaves before a next level's experience is looked up, so the highest level never reaches the
  // division below.
  if (piece.level >= ImprintRules::getMaxLevel(piece.id)) return 100;
  // The cast comes before the division, so fractions survive: 30 of 80 gives 37.5.
  return 100 * static_cast<float>(piece.currExp) / static_cast<float>(ImprintRules::getNextExp(piece.id, piece.level));
}

void showAwakeStars(Node* place, int awakeLevel, float size) {
  const int count = ConfigReader::getConfigValue("SignetAwakeMaxLv").asInt32();
  place->removeAllChildren();
  for (int i = 0; i < count; ++i) {
    const auto star = make<Image>(i < awakeLevel ? "img_star_normal.png" : "img_star_empty.png");
    star->setContentSize({size, size});
    // Centres the row on the origin. With 5 stars of size 30 the x positions are -60, -30, 0, 30
    // and 60.
    star->setPosition(size * (static_cast<float>(i) - static_cast<float>(count - 1) / 2), 0);
    place->addChild(star);
  }
}

bool floatRises(TextFloatWidget& floats, const Value& before, const Value& after) {
  std::vector<TextFloatWidget::Line> rises;
  // Only types in `after` are compared, and equal or lower values are left out: 100 to 130 floats
  // "+30", 130 to 100 floats nothing.
  for (const auto& [type, value] : after.entries())
    if (const int64_t rise = value.asInt() - before[type].asInt(); rise > 0)
      rises.push_back({HeroAttrTypeConfig::getAttName(type), StringFormat("+{}", rise)});
  if (rises.empty()) return false;
  floats.createAttrNodes(rises);
  qelAudio::play("Se_Effect_Tech_Up");
  return true;
}

}  // namespace ImprintParts
