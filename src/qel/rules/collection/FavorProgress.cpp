/*
 * Keeps one bit for each food that a hero has been served and derives phases, states and secrets
 * from these bits. The constructor turns favour ids into places in the food table through
 * `findFood`, and ids that don't fit the hero are skipped. Nothing about phases is stored, so it
 * can't disagree with the bits.
 */
#include "qel/rules/collection/FavorProgress.h"

#include <algorithm>

#include "database/DataReader.h"

const std::vector<Value>& FavorProgress::getFoods() {
  static const std::vector<Value> foods = [] {
    std::vector<Value> records;
    for (const auto& [id, food] : DataReader::getDataTable("CollectFood").entries()) records.push_back(food);
    // Cuts the list to 18 foods at most, so that every place fits into `_made`.
    records.resize(std::min<size_t>(records.size(), kFoodsInPhase * kMostPhases));
    return records;
  }();
  return foods;
}

const Value& FavorProgress::getPhase(int phase) { return DataReader::requireRecordById("CollectPhase", phase); }

std::string FavorProgress::makeFavorId(std::string_view heroId, size_t food) {
  return std::string(heroId) + '_' + getFoods().at(food)["Id"].asText();
}

std::optional<size_t> FavorProgress::findFood(std::string_view heroId, std::string_view favorId) {
  static const Value places = [] {
    Value byId = Value::map();
    // The size before the insertion is the food's place, so the first gets 0 and the second 1.
    for (const Value& food : getFoods()) byId.set('_' + food["Id"].asText(), byId.size());
    return byId;
  }();
  // The underscore stays in the rest of the id and keeps similar hero ids apart: for "H001", the
  // id "H0012_X" leaves "2_X", which is no key.
  if (!favorId.starts_with(heroId)) return {};
  const Value& place = places[favorId.substr(heroId.size())];
  return place ? std::optional(static_cast<size_t>(place.asInt())) : std::nullopt;
}

FavorProgress::FavorProgress(std::string_view heroId, const Value& favors) {
  for (const auto& [favorId, state] : favors.entries())
    if (const auto food = findFood(heroId, favorId)) _made[*food] = state == CollectLockType::kUnlock;
}

int FavorProgress::countMade(int phase) const {
  int made = 0;
  // Phase 2 covers the bits 3 to 5.
  for (int i = 0; i < kFoodsInPhase; ++i) made += _made[static_cast<size_t>((phase - 1) * kFoodsInPhase + i)];
  return made;
}

// Stops at the first phase that isn't complete, so complete phases after a gap don't count.
int FavorProgress::countDonePhases() const {
  int done = 0;
  while (done < getMaxPhase() && countMade(done + 1) == kFoodsInPhase) ++done;
  return done;
}

int FavorProgress::getCurPhase(int quality) const {
  const int done = countDonePhases(), next = done + 1;
  // After the last phase there is no further one whose quality could be looked up.
  if (next > getMaxPhase()) return done;
  return countMade(next) > 0 || quality >= getPhase(next)["Quality"].asInt() ? next : done;
}

CollectLockType FavorProgress::getStatus(size_t food, int quality) const {
  if (isMade(food)) return CollectLockType::kUnlock;
  // If the current phase is already done, its foods were caught above, so nothing can be made
  // until the next phase opens.
  return getPhaseOf(food) == getCurPhase(quality) ? CollectLockType::kCanUnlock : CollectLockType::kLock;
}

bool FavorProgress::isSecretDue(const Value& secret, int quality) const {
  const Value& condition = secret["UnlockCondition"];
  return countDonePhases() >= condition["PHASE"].asInt() && quality >= condition["QUALITY"].asInt();
}
