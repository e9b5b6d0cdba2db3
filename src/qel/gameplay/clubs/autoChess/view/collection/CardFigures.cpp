#include "qel/gameplay/clubs/autoChess/view/collection/CardFigures.h"

#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/clubs/autoChess/controller/AutoChessSystem.h"
#include "qel/gameplay/heroes/hero/model/skill/SkillPrototype.h"
#include "qel/rules/effects/Effects.h"

namespace {

constexpr const char* kWideColon = "：";

}  // namespace

Ref<AutoChessCard> CardFigures::createCard(std::string_view cardId, int quality, int64_t amount) {
  Ref<AutoChessCard> card = RoleFactory::createAutoChessCard(cardId, quality, amount);
  card->setPowerNum(AutoChessSystem::getAttrCombat(AutoChessSystem::getAttrInfoById(cardId, quality)));
  return card;
}

std::array<HeroAttrTypeConfig::Shown, 3> CardFigures::getAttributeLines(std::string_view cardId, int quality) {
  const Value& effectIds = ConfigReader::getDataByNameIdAndKey("AutoChessLib", cardId, "ChessData");
  std::array<HeroAttrTypeConfig::Shown, 3> lines;
  for (size_t i = 0; i < lines.size(); ++i) {
    const auto effect = AttrEffectFormula::getAttrMapByEffectId(effectIds[i].text(), quality);
    if (!effect || effect->attrList.empty()) continue;
    lines[i] = HeroAttrTypeConfig::changeAttrForShow(effect->attrList[0].attrType, effect->attrList[0].attrNum);
    lines[i].name += kWideColon;
  }
  return lines;
}

std::string CardFigures::getEffectDesc(std::string_view cardId, int quality) {
  const Value& effectIds = ConfigReader::getDataByNameIdAndKey("AutoChessLib", cardId, "ExtraAttr");
  return develop::SkillPrototype::getEffectDescByEffectId(effectIds[0].text(), quality);
}

std::string CardFigures::getEffectLine(std::string_view cardId, int quality) {
  return Strings::get("AutoChessUI65") + kWideColon + getEffectDesc(cardId, quality);
}
