#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "vosk/Actor.h"

// The screens that announce what was just unlocked.
enum class UnlockAnimView { kHome = 1, kStage = 2 };

// Says which features are open to the player, by the table "UnlockSystem".
//
//   auto unlock = _systemKeeper->isUnlock("Arena_System");
//   if (!unlock) return dispatch(ShowTipEvent(unlock.tip));
class SystemKeeper : public Actor {
 public:
  struct Unlock {
    bool isUnlocked;
    // Why not, for a toast.
    std::string tip;
    // The player level at which it opens; 0 when it doesn't depend on the level.
    int64_t level;
    // What it takes, for a label: "Reach level 10".
    std::string lockTip;

    explicit operator bool() const { return isUnlocked; }
  };
  struct Options {
    // Says "Clear more stages" in place of the stage's name.
    bool hidePointName = false;
  };
  // A feature that the table doesn't know is open.
  Unlock isUnlock(const Value& featureId, Options options = {false}) const;
  // Whether its entry may be seen; it can still be locked.
  bool canShow(const Value& featureId) const;

  // Conditions of tables: {"LEVEL": 10, "VIP": 2}. All must hold; an empty one does.
  bool isConditionReached(const Value& condition) const;
  // Whoever owns what a condition asks for answers it, by its key in the tables. His module makes him at once
  // (`started`): a key that nobody answers is an error, and doesn't hold.
  using ConditionTest = Callback<bool(const Value& wanted)>;
  void registerCondition(const std::string& key, ConditionTest isReached);
  // The common kind: reached when the player's number is at least the wanted one.
  void registerNumber(const std::string& key, Callback<int64_t()> current);

  // The records by id.
  const Value& getUnlockSystemsConfig() const;
  std::vector<Value> getUnlockSystemsByLevel(int64_t level) const;
  // "purple", for tips about heroes of that quality.
  std::string getQualityUnlockStr(int64_t quality) const;

  // From here on, what opens is news.
  void cacheLevelAndStage();
  // After every change of the player's data.
  void backupUnlockSystem();
  // What opened since and that screen is to announce; each is given once.
  std::vector<Value> getUnlockSystemsByType(UnlockAnimView type);
  bool hasNewSystem(UnlockAnimView type) const { return _news.contains(type); }

 private:
  std::string describe(const Value& condition, Options options) const;
  std::set<std::string> findUnlocked() const;

  std::map<std::string, ConditionTest, std::less<>> _tests;
  bool _isWatching = false;
  std::set<std::string> _unlocked;
  std::map<UnlockAnimView, std::vector<Value>> _news;
};
