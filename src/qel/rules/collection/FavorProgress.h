#pragma once

#include <bitset>
#include <optional>
#include <string>
#include <vector>

#include "foundation/Value.h"
#include "qel/rules/collection/CollectLockType.h"

// The foods that one hero has been served. All heroes share the foods of "CollectFood", three for each row of
// "CollectPhase". A phase opens when the one before is done and the hero has the quality that it asks for. Its foods
// can be made in any order. Foods are named by their place in the table, from 0; phases count from 1.
class FavorProgress {
 public:
  static constexpr int kFoodsInPhase = 3, kMostPhases = 6;

  static const std::vector<Value>& getFoods();
  static int getMaxPhase() { return static_cast<int>(getFoods().size()) / kFoodsInPhase; }
  static const Value& getPhase(int phase);
  static int getPhaseOf(size_t food) { return static_cast<int>(food) / kFoodsInPhase + 1; }
  // Returns the id of a food for this hero, such as "H001_Dumplings". Each hero has ids of their own.
  static std::string makeFavorId(std::string_view heroId, size_t food);
  static std::optional<size_t> findFood(std::string_view heroId, std::string_view favorId);

  FavorProgress() = default;
  // `favors` maps favour ids to states.
  FavorProgress(std::string_view heroId, const Value& favors);

  bool isMade(size_t food) const { return _made[food]; }
  int getFavorLevel() const { return static_cast<int>(_made.count()); }
  int countDonePhases() const;
  // Returns the last phase that is open, or 0 if none is. A phase that has been begun stays open when a rebirth lowers
  // the hero's quality.
  int getCurPhase(int quality) const;
  CollectLockType getStatus(size_t food, int quality) const;
  // True if the hero has reached what a record of "CollectSecret" asks for.
  bool isSecretDue(const Value& secret, int quality) const;

 private:
  int countMade(int phase) const;

  std::bitset<kFoodsInPhase * kMostPhases> _made;
};
