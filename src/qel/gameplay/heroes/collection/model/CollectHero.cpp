/*
 * Combines a hero's fixed config with the player's recorded state to answer what is open, made or
 * done. The constructor reads which secrets and stories exist, and `synchronize` then replaces
 * their states as often as new data comes. The hero's quality isn't kept here but looked up in the
 * hero list for each question, so answers about phases and secrets can change without a
 * `synchronize`. Foods are counted from 0 and phases from 1.
 */
#include "qel/gameplay/heroes/collection/model/CollectHero.h"

#include <algorithm>

#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/HeroAttrTypeConfig.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/hero/model/Hero.h"
#include "qel/gameplay/heroes/hero/model/HeroList.h"
#include "qel/rules/collection/CollectRules.h"

CollectHero::CollectHero(std::string heroId, const HeroList& heroes) : _heroId(std::move(heroId)), _heroes(heroes) {
  // The order of the config must be kept, because `isBirthUnlock` takes the first id for the
  // secret that tells the birthday.
  for (const Value& id : ConfigReader::getDataByNameIdAndKey("CollectHero", _heroId, "Secrets").items())
    _secretIds.push_back(id.asText());
  for (const auto& [id, story] : ConfigReader::getDataTable("CollectStory").entries())
    if (story["Hero"].text() == _heroId) _stories.push_back({story});
}

void CollectHero::synchronize(const Value& data, const Value& stories) {
  _joinTime = data["joinTime"].asInt();
  _favor = FavorProgress(_heroId, data["favors"]);
  // Without this, a secret that is absent from the new data would keep its old state instead of
  // having none.
  _secrets.clear();
  for (const auto& [id, state] : data["secrets"].entries()) _secrets[id] = toCollectLockType(state);
  for (CollectStory& story : _stories) story.status = toCollectLockType(stories[story.config["Id"].text()]);
  _birthdayMonth = data["birthday"]["month"].asInt32();
  _birthdayDay = data["birthday"]["day"].asInt32();
  _giftStatus = toCollectLockType(data["giftStatus"]);
}

int CollectHero::getQuality() const {
  const Hero* hero = _heroes.getHeroById(_heroId);
  // A hero whom the player doesn't have counts as quality 0.
  return hero ? hero->getQuality() : 0;
}

std::string CollectHero::getTeamName() const {
  const Value& team = CollectRules::findTeamOf(_heroId);
  return team ? Strings::get(team["Name"].text()) : "";
}

std::map<std::string, CollectFavor> CollectHero::getFavors() const {
  std::map<std::string, CollectFavor> favors;
  // The dereference relies on `findFood` knowing each id that `makeFavorId` makes for this hero.
  // The map sorts by the text of the id, so use `getPhaseShowIdList` where the order of the foods
  // matters.
  for (const std::string& id : getPhaseShowIdList()) favors.emplace(id, *getFavourById(id));
  return favors;
}

std::optional<CollectFavor> CollectHero::getFavourById(std::string_view favorId) const {
  const std::optional<size_t> food = FavorProgress::findFood(_heroId, favorId);
  if (!food) return {};
  return CollectFavor(*food, _favor.getStatus(*food, getQuality()));
}

std::optional<CollectLockType> CollectHero::getPhaseStatusById(std::string_view favorId) const {
  const std::optional<CollectFavor> favor = getFavourById(favorId);
  return favor ? std::optional(favor->getStatus()) : std::nullopt;
}

std::vector<std::string> CollectHero::getPhaseShowIdList() const {
  // The size of the list doubles as the index of the next food: while it holds two ids, the id for
  // food 2 is added.
  std::vector<std::string> ids;
  while (ids.size() < FavorProgress::getFoods().size()) ids.push_back(FavorProgress::makeFavorId(_heroId, ids.size()));
  return ids;
}

std::map<int, int> CollectHero::getConditionList() {
  std::map<int, int> qualities;
  for (int phase = 1; phase <= getMaxPhase(); ++phase)
    qualities[phase] = FavorProgress::getPhase(phase)["Quality"].asInt32();
  return qualities;
}

std::map<int, std::string> CollectHero::getPhaseEffectMap() {
  std::map<int, std::string> effects;
  // A phase has one place in the map. If both columns are filled, `Energy` replaces `TeamAttr`,
  // since it is read later.
  for (int phase = 1; phase <= getMaxPhase(); ++phase)
    for (const char* column : {"TeamAttr", "Energy"})
      if (const Value& id = FavorProgress::getPhase(phase)[column]; id.isOn()) effects[phase] = id.asText();
  return effects;
}

Value CollectHero::getAttrMap() const {
  std::vector<AttrEffect> effects;
  const std::vector<Value>& foods = FavorProgress::getFoods();
  // Each made food counts by itself, even if its phase isn't done yet.
  for (size_t food = 0; food < foods.size(); ++food)
    if (_favor.isMade(food)) AttrEffectFormula::appendEffects(effects, foods[food]["Attr"].text(), 1);
  Value sums = Value::map();
  // Effects of the same type add up: 10 and then 5 of one type leave a single entry of 15.
  for (const AttrEffect& effect : effects) sums.set(effect.attrType, sums[effect.attrType].asNumber() + effect.attrNum);
  return sums;
}

std::vector<std::string> CollectHero::getAttrList() const {
  const Value sums = getAttrMap();
  std::vector<std::string> types;
  for (const auto& [type, sum] : sums.entries()) types.push_back(type);
  // The sums don't come in display order, so the types are sorted by their rank in the attribute
  // config.
  std::ranges::sort(types, {}, HeroAttrTypeConfig::getAttributeOrderType);
  return types;
}

std::vector<CollectHero::ShownEffect> CollectHero::getTeamShowEffectList() const {
  std::vector<ShownEffect> effects;
  // A phase that is open but not done gives nothing: with two phases done and the third open, only
  // phases 1 and 2 are read.
  for (int phase = 1; phase <= countDonePhases(); ++phase)
    if (const Value& id = FavorProgress::getPhase(phase)["TeamAttr"]; id.isOn()) effects.push_back({id.asText()});
  return effects;
}

std::vector<Value> CollectHero::getEnergyEffectList() const {
  std::vector<Value> effects;
  for (int phase = 1; phase <= countDonePhases(); ++phase)
    if (const Value& id = FavorProgress::getPhase(phase)["Energy"]; id.isOn())
      effects.push_back(ConfigReader::requireRecordById("SkillSpecialEffect", id));
  return effects;
}

std::optional<CollectLockType> CollectHero::getSecretStatusById(std::string_view secretId) const {
  const auto found = _secrets.find(secretId);
  // No recorded state is told apart from `kLock`, and `getCanUnlockSecrets` depends on that
  // difference.
  return found == _secrets.end() ? std::nullopt : std::optional(found->second);
}

std::vector<std::string> CollectHero::getCanUnlockSecrets() const {
  std::vector<std::string> ids;
  // Only a recorded `kLock` qualifies. Secrets without a state are passed over, as are those
  // already lit up or opened, so they aren't requested again.
  for (const std::string& id : _secretIds)
    if (getSecretStatusById(id) == CollectLockType::kLock &&
        _favor.isSecretDue(ConfigReader::requireRecordById("CollectSecret", id), getQuality()))
      ids.push_back(id);
  return ids;
}

std::pair<int, int> CollectHero::getSecretUnlockNum() const {
  const auto isOpened = [this](const std::string& id) { return getSecretStatusById(id) == CollectLockType::kUnlock; };
  // Both numbers come from the config's ids, so a recorded state for an id that isn't in the
  // config can't push the first above the second.
  return {static_cast<int>(std::ranges::count_if(_secretIds, isOpened)), static_cast<int>(_secretIds.size())};
}

bool CollectHero::isBirthUnlock() const {
  // The check for an empty list must come first, since `front` on an empty vector is undefined.
  return !_secretIds.empty() && getSecretStatusById(_secretIds.front()) == CollectLockType::kUnlock;
}

std::string CollectHero::getBirthdayStory() const {
  return ConfigReader::getDataByNameIdAndKey("CollectHero", _heroId, "BirthdayStory").asText();
}
