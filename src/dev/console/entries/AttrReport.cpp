/*
 * Writes out, as rows of text, how the attributes of one hero come about in one environment. The
 * constructor does all the work: it finds out which hero gives which shared effect, then adds the
 * headings and, for each attribute, its factors, its final value and its bonuses by source. The
 * bonuses come from the hero's own effects and from those of the player's range effects that reach
 * the hero. `_gifts` must be filled before `createAttr` runs, since the labels of the range
 * effects depend on it.
 */
#include "dev/console/entries/AttrReport.h"

#include <algorithm>

#include "foundation/Format.h"
#include "foundation/Json.h"
#include "foundation/ReplaceAll.h"
#include "qel/base/text/HeroAttrTypeConfig.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/hero/model/Hero.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/rules/attributes/HeroCombatFormula.h"
#include "qel/rules/heroes/TeamRules.h"
#include "qel/rules/strength/Strength.h"

namespace {

using namespace HeroAttributeType;
using Labelled = std::pair<std::string_view, std::string_view>;

constexpr Color kReportRed{210, 0, 0}, kReportYellow{255, 252, 0};

constexpr Labelled kBaseRows[] = {{kHp, "生命："}, {kAttack, "攻击："}, {kDefense, "防御："}};
constexpr Labelled kRateRows[] = {{kCritRate, "暴击率："},  {kUncritRate, "抗暴率："},  {kCritStrg, "暴击强度："},
                                  {kBlockRate, "格挡率："}, {kUnblockRate, "破击率："}, {kBlockStrg, "格挡强度："},
                                  {kHurtRate, "伤害率："},  {kUnhurtRate, "免伤率："},  {kAbsorption, "吸血率："},
                                  {kReflection, "反弹率："}};
// The last two labels are swapped ("MALE" is called female). They stay so, since those who read the report are used to
// it.
constexpr Labelled kFamilies[] = {{"DPS", "攻"},    {"GANK", "技能"}, {"TANK", "防"},    {"FRONT", "前排"},
                                  {"BACK", "后排"}, {"MALE", "女性"}, {"FEMALE", "男性"}};
// Each of these is joined to each family's name, which makes 7 x 8 = 56 attributes.
constexpr Labelled kFamilyRates[] = {{kAtkRate, "攻击率"},    {kDefRate, "防御率"},   {kCritRate, "暴击率"},
                                     {kUncritRate, "抗暴率"}, {kBlockRate, "格挡率"}, {kUnblockRate, "破击率"},
                                     {kHurtRate, "伤害率"},   {kUnhurtRate, "免伤率"}};
// Pairs a column of the hero's config with the label of an effect whose target equals the value in
// that column.
constexpr std::pair<const char*, const char*> kScopeColumns[] = {
    {"Sex", "性别加成"}, {"Type", "类型加成"}, {"Race", "种族加成"}, {"SectType", "流派加成"}};

constexpr const char* kFormulaNote =
    "\n\n二. 每种属性总值\n每种属性有参数组成  说明：\n\n  1. 基础属性{攻防血} result= (a * (1 + b) + c) * (1 + d) + f "
    "\n"
    " [参数说明 a : 属性基础值 b : 百分比加成 c : 额外值加成 d : 环境百分比加成 f : 环境额外值加成] \n"
    "\n  2. 概率属性result= a + b\n [参数说明 a 值加成 b 额外值加成]\n\n";

// Writes JSON with sorted keys, and numbers with at most 14 digits.
std::string writeSorted(double number) { return StringFormat("{:.14g}", number); }
template <class Key, class Inner>
std::string writeSorted(const std::map<Key, Inner>& map) {
  // An inner map goes through this template again and a number through the overload above, so the
  // bonuses come out as {"b":{"source":5}}. Adding the key to an empty string works for both
  // `char` and text keys.
  std::string text;
  for (const auto& [key, inner] : map)
    text += (text.empty() ? "" : ",") + writeJson(std::string() + key) + ":" + writeSorted(inner);
  return "{" + text + "}";
}

// Returns the attribute that raises a base attribute by a percentage, "ATK_RATE" for "ATK", or "" if there is none. It
// counts as factor 'b' of the base attribute.
std::string_view getPercentageOf(std::string_view attrType) {
  // Relies on the order of the kinds: the percentage of a base attribute stands `kBaseCount`
  // places after it.
  const int kind = AttrKinds::find(attrType), percentage = kind + AttrKinds::kBaseCount;
  return AttrKinds::isBase(kind) && AttrKinds::isPercentage(percentage) ? AttrKinds::get(percentage).name : "";
}

std::string_view getSourceName(const AttrEffect& effect) {
  return effect.effectFromName.empty() ? "null" : effect.effectFromName;
}

// Adds an amount to the sum of its source. A source is listed from its first gain on, and losses before it are left
// out.
void addBonus(AttrReport::Bonuses& bonuses, const AttrEffect& effect, const std::string& label) {
  // Percentages are filed under 'b' whatever their own element type is, in line with
  // `getPercentageOf`.
  auto& amounts = bonuses[AttrKinds::isPercentage(effect.kind) ? 'b' : effect.elementType];
  // Amounts of -5, 10 and -3 from one source are listed as 7, because the -5 came before the first
  // gain.
  if (effect.attrNum > 0 || amounts.contains(label)) amounts[label] += effect.attrNum;
}

// Effects carry no identity, so equal contents have to do for recognizing one in another list.
bool isSame(const AttrEffect& one, const AttrEffect& other) {
  return one.kind == other.kind && one.elementType == other.elementType && one.attrNum == other.attrNum &&
         one.target == other.target && one.effectEvn == other.effectEvn && one.effectFromName == other.effectFromName;
}

bool isTeamTarget(std::string_view target) {
  constexpr int kTeams = 24;
  // Only the exact names "TEAM1" to "TEAM24" count.
  for (int team = 1; team <= kTeams; ++team)
    if (target == "TEAM" + std::to_string(team)) return true;
  return false;
}

}  // namespace

AttrReport::AttrReport(Player& player, const Hero& hero, std::string evnType)
    : _player(player), _hero(hero), _evnType(std::move(evnType)), _gifts(listGifts(player)) {
  createAttr();
}

// The order of the calls is the order of the report. Each of the 3 + 10 + 56 attributes adds four
// rows, which with the five headings and notes makes 281.
void AttrReport::createAttr() {
  addSingleAttr(StringFormat("英雄:{}         ID = {}          场景环境 = {}",
                             Strings::get(_hero.getConfig()["Name"].text()), _hero.getId(), _evnType),
                kReportRed, false, 30);
  addSingleAttr(StringFormat("\n\n一. 总战斗力= {}\n", _hero.getCombat(_evnType)), kReportRed);
  addSingleAttr("战斗力公式\n" + std::string(HeroCombatFormula::heroCombatDesc) + kFormulaNote);
  addSingleAttr("一.基础属性\n", kReportRed);
  for (const auto& [attrType, label] : kBaseRows) getStrByAttrType(attrType, label);
  addSingleAttr("二.概率属性\n", kReportRed);
  for (const auto& [attrType, label] : kRateRows) getStrByAttrType(attrType, label);
  for (const auto& [family, familyLabel] : kFamilies)
    for (const auto& [rate, rateLabel] : kFamilyRates)
      getStrByAttrType(StringFormat("{}{}", family, rate), StringFormat("{}-{}", familyLabel, rateLabel));
}

void AttrReport::addSingleAttr(std::string text, Color color, bool closeLine, float size) {
  // The line of dashes is added when `closeLine` is false, and left out when it is true.
  if (!closeLine) text += "\n" + std::string(61, '-');
  _rows.push_back({std::move(text), color, size});
}

void AttrReport::getStrByAttrType(std::string_view attrType, std::string_view label) {
  addSingleAttr("服务器计算 --{}", kReportRed, true);
  addSingleAttr(StringFormat("前端计算 --{}    ", label), kReportRed, true);

  const AttrFactor factor = _hero.getAttrFactor(_evnType);
  std::map<char, double> vector;
  // The map's size before each insertion gives the letter, so the elements are named 'a', 'b', 'c'
  // and so on in their order.
  for (const double element : factor.getVector(attrType))
    vector.emplace(static_cast<char>('a' + vector.size()), element);
  if (const std::string_view percentage = getPercentageOf(attrType); !percentage.empty())
    for (const double element : factor.getVector(percentage)) vector['b'] += element;
  // The replacements turn {"a":100,"b":0.17} into {"a" = 100 , "b" = 0.17}.
  addSingleAttr(StringFormat("{} = {}  最终值 = {}\n", attrType,
                             replaceAll(replaceAll(writeSorted(vector), ":", " = "), ",", " , "),
                             writeSorted(_hero.getAttributeByType(attrType, _evnType))),
                {}, true);

  const Bonuses bonuses = findBonuses(attrType);
  // The replacements work on the finished text, so they also change commas and exclamation marks
  // inside the names of sources.
  addSingleAttr(bonuses.empty() ? "\n该属性未有属性加成"
                                : replaceAll(replaceAll(writeSorted(bonuses), ",", " ,\n "), "!", "\n        "),
                kReportYellow);
}

// Both steps add to the same map, so amounts with the same letter and label are summed.
AttrReport::Bonuses AttrReport::findBonuses(std::string_view attrType) const {
  Bonuses bonuses;
  createElementStr(bonuses, attrType);
  createRangeElementStr(bonuses, attrType);
  return bonuses;
}

// If several scopes fit, the last one counts.
std::string AttrReport::findScope(std::string_view target) const {
  // An empty scope means that the effect doesn't reach this hero, and the caller then skips it.
  std::string scope(_hero.getStrength().getPrototype().isReachedBy(target) ? target : "");
  if (!target.empty() && target == TeamRules::BattlePosEffects(_hero.getBattlePos())) scope = target;
  if (target == HeroAttrTypeConfig::getRangeAllType()) scope = "所有英雄加成";
  for (const auto& [column, label] : kScopeColumns)
    if (const Value& config = _hero.getConfig(); config.has(column) && config[column].asText() == target)
      scope = label + std::string(target);
  return scope;
}

// Finds out which hero gives each effect that reaches other heroes, since the effects don't say it. A hero gives those
// that the player has with this hero alone, but doesn't have without heroes.
AttrReport::Gifts AttrReport::listGifts(const Player& player) {
  // Returns the list by value, since the `Strength` it is read from is gone when the lambda ends.
  const auto listOf = [](const Value& data) { return Strength(data).getEffectManager().getRangeAttrCache(); };
  Value alone = player.getStrength().getData();
  // The heroes have to be taken out before the next line empties the map.
  const Value heroes = alone["develop"]["heroes"];
  alone.edit("develop").set("heroes", Value::map());
  const std::vector<AttrEffect> common = listOf(alone);
  Gifts gifts;
  for (const auto& [id, hero] : heroes.entries()) {
    // The map holds one hero at a time. The strength is computed anew for each, so the cost grows
    // with the number of heroes.
    alone.edit("develop").set("heroes", Value::map({{id, hero}}));
    // Walks both lists side by side. With common effects A, B and a hero's list A, X, B, only X
    // becomes a gift. This needs the common effects to stand in the same order in both lists.
    size_t known = 0;
    for (const AttrEffect& effect : listOf(alone))
      if (known < common.size() && isSame(common[known], effect))
        ++known;
      else
        gifts.emplace_back(HeroPrototype::find(id), effect);
  }
  return gifts;
}

// If several heroes give equal effects, the first one in `_gifts` is named. Null means that no
// single hero gives it.
const HeroPrototype* AttrReport::findGiver(const AttrEffect& effect) const {
  const auto gift = std::ranges::find_if(_gifts, [&](const auto& one) { return isSame(one.second, effect); });
  return gift == _gifts.end() ? nullptr : gift->first;
}

// For a base attribute, effects on its percentage count too, so a bonus to "ATK_RATE" is listed
// under "ATK".
bool AttrReport::isPartOf(std::string_view attrType, const AttrEffect& effect) const {
  return effect.countsIn(_evnType) && (effect.attrType == attrType || effect.attrType == getPercentageOf(attrType));
}

void AttrReport::createElementStr(Bonuses& bonuses, std::string_view attrType) const {
  for (const AttrEffect& effect : _hero.getEffectManager().getAttrEffectCache())
    if (isPartOf(attrType, effect)) addBonus(bonuses, effect, std::string(getSourceName(effect)));
}

void AttrReport::createRangeElementStr(Bonuses& bonuses, std::string_view attrType) const {
  for (const AttrEffect& effect : _player.getEffectManager().getRangeAttrCache()) {
    if (!isPartOf(attrType, effect)) continue;
    // A team target counts without asking `findScope`, so it is listed for whichever hero is
    // inspected.
    const std::string scope =
        isTeamTarget(effect.target) ? "队伍加成" + std::string(effect.target) : findScope(effect.target);
    if (scope.empty()) continue;
    const HeroPrototype* giver = findGiver(effect);
    // The label is also the key of the sum: effects with the same giver, source and scope become
    // one amount, while those of different givers stay apart.
    addBonus(bonuses, effect,
             giver ? StringFormat("效果来源->{}   效果-》{}   范围-〉{}",
                                  Strings::get(giver->getConfig()["Name"].text()), getSourceName(effect), scope)
                   : StringFormat("{}:{}", getSourceName(effect), scope));
  }
}
