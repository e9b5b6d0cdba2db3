/*
 * Fills the display records of a hero from one of two sources: the player's own Hero object if
 * there is one, otherwise the hero's row in the tables. getHeroShowData draws the others together:
 * it takes the identity, star and combat from getHeroBasicData, the attributes from
 * getAttrInfoByHeroId, and adds texts, fragments, skills and relations. Both helpers look the hero
 * up again and choose the source by themselves. getShowBossData stands apart, since it reads the
 * tables even for a hero that the player owns.
 */
#include "qel/gameplay/heroes/hero/controller/HeroProfiles.h"

#include "foundation/Floor.h"
#include "qel/base/text/HeroAttrTypeConfig.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/hero/controller/SkillSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"

HeroShowData HeroProfiles::getHeroShowData(std::string_view heroId, std::string_view env, bool withoutPos) const {
  // This comes first because it throws for an id that the table lacks, so an unknown hero ends
  // here, owned or not.
  const Value& config = requirePrototype(heroId).getConfig();
  const Hero* hero = getHeroById(heroId);
  const HeroBasicData basic = getHeroBasicData(heroId, env);
  const Value attributes = getAttrInfoByHeroId(heroId, env);
  // A hero who isn't owned gets level 1 here, since getHeroBaseConfigData sets no level. The flag
  // withoutPos matters only for owned heroes; the others keep the combat from the table. An owned
  // hero hands over its own relation list, while for another a new list is made from the
  // RelationList column.
  return {.id = basic.id,
          .name = Strings::get(config["Name"].text()),
          .modelId = basic.modelId,
          .heroType = config["Type"].asText(),
          .heroSchool = config["School"].asText(),
          .position = Strings::get(config["RoleDesc"].text()),
          .hasCount = getHeroDebrisCount(heroId),
          .needCount = getComposeHeroFragCount(heroId),
          .level = hero ? basic.level : 1,
          .star = basic.star,
          .quality = basic.quality,
          .rareity = basic.rare,
          .innerAttrPage = basic.innerAttrPage,
          .innerAttrFull = basic.innerAttrFull,
          .attack = attributes[HeroAttributeType::kAttack].asInt(),
          .hp = attributes[HeroAttributeType::kHp].asInt(),
          .defense = attributes[HeroAttributeType::kDefense].asInt(),
          .combat = hero && withoutPos ? hero->getCombatWithoutPos(env) : basic.combat,
          .skills = _developSystem->getSkillSystem()->getShowSkillDatas(heroId),
          .relationListOj = hero ? Ref(hero->getRelationList()) : make<HeroRelationList>(config["RelationList"])};
}

HeroBasicData HeroProfiles::getHeroBasicData(std::string_view heroId, std::string_view env, bool ignoreCombat) const {
  const Hero* hero = getHeroById(heroId);
  // Without an owned hero, env and ignoreCombat have no effect: the combat is then the table's
  // BasicPower, even if the caller asked to ignore it.
  if (!hero) return getHeroBaseConfigData(heroId);
  return {.id = hero->getId(),
          .modelId = hero->getModelId(),
          .level = hero->getLevel(),
          .star = hero->getStar(),
          .quality = hero->getQuality(),
          .rare = hero->getRareity(),
          .innerAttrPage = hero->getInnerAttrPage(),
          .awakeLevel = hero->getAwakeLevel(),
          .innerAttrFull = hero->getInnerAttrFull(),
          .combat = ignoreCombat ? 0 : hero->getCombat(env)};
}

HeroBasicData HeroProfiles::getHeroBaseConfigData(std::string_view heroId) const {
  const HeroPrototype& prototype = requirePrototype(heroId);
  const Value& config = prototype.getConfig();
  // Level, awake level and the two innerAttr fields aren't set, so they keep the defaults of
  // HeroBasicData. Callers that show a level must supply it themselves, as getHeroShowData does.
  return {.id = prototype.getId(),
          .modelId = prototype.getModelId(),
          .star = config["BaseStar"].asInt32(),
          .quality = config["BaseQuality"].asInt32(),
          .rare = prototype.getRarity(),
          .combat = config["BasicPower"].asInt()};
}

std::optional<ShowBossData> HeroProfiles::getShowBossData(std::string_view heroId) const {
  const HeroPrototype* prototype = getHeroProById(heroId);
  if (!prototype) return {};
  // Hands over the column's text as it stands. Name and RoleDesc don't go through Strings::get
  // here, unlike in getHeroShowData.
  const auto field = [&](const char* column) { return prototype->getConfig()[column].asText(); };
  return ShowBossData{.name = field("Name"),
                      .modelId = field("BattleModel"),
                      .namePic = field("NamePic"),
                      .roleDesc = field("RoleDesc"),
                      .type = field("Type"),
                      .school = field("School"),
                      .shortDesc = field("ShortDesc"),
                      .skillName = SkillRules::getConfig(prototype->getUniqueSkill())["Name"].asText(),
                      .skillId = prototype->getUniqueSkill(),
                      .rarity = prototype->getRarity()};
}

Value HeroProfiles::getBaseAttrData(std::string_view heroId) const {
  const HeroBasicData start = getHeroBaseConfigData(heroId);
  Value attributes = Value::map();
  for (std::string_view attrType : HeroAttrTypeConfig::getBaseAttrTypes()) {
    // Uses the star and quality that the hero joins with, not those of an owned hero, so the
    // result is the same before and after the player gets the hero.
    const auto base = HeroAttributeFormula::getBaseAttEffectConfig({1, start.star, start.quality, attrType, heroId});
    attributes.set(attrType, static_cast<int64_t>(tolerantFloor(base.attrNum)));
  }
  return attributes;
}

// The hero's place in a team is left out, since screens show the attributes beside a combat without it.
Value HeroProfiles::getAttrInfoByHeroId(std::string_view heroId, std::string_view env) const {
  using namespace HeroAttributeType;
  const Hero* hero = getHeroById(heroId);
  const AttrValues values = hero ? hero->preview(hero->getStanding(), env).attributes
                                 : requirePrototype(heroId).getBaseFactor(1, 1, 10).getValues();
  // A hero who isn't owned starts with the base attributes, which are whole numbers already. For
  // an owned one the map starts empty and the next step fills in attack, defense and hp from the
  // preview.
  Value info = hero ? Value::map() : getBaseAttrData(heroId);
  if (hero)
    for (std::string_view attrType : {kAttack, kDefense, kHp})
      info.set(attrType, static_cast<int64_t>(tolerantFloor(values[attrType])));
  // These are stored without rounding down, because a rate such as 0.15 would become 0. For both
  // kinds of hero they come from values, not from getBaseAttrData.
  for (std::string_view attrType : {kCritRate, kUncritRate, kCritStrg, kBlockRate, kUnblockRate, kBlockStrg,
                                    kEffectRate, kUneffectRate, kEffectStrg, kHurtRate, kUnhurtRate})
    info.set(attrType, values[attrType]);
  return info;
}
