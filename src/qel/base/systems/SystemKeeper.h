#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "vosk/Actor.h"

// The screens that announce features which have just been unlocked.
enum class UnlockAnimView { kHome = 1, kStage = 2 };

// Says which features are open to the player, by the table "UnlockSystem".
//
//   auto unlock = _systemKeeper->isUnlock("Arena_System");
//   if (!unlock) return dispatch(ShowTipEvent(unlock.tip));
class SystemKeeper : public Actor {
 public:
  struct Unlock {
    bool isUnlocked;
    // Tells the player what unlocks the feature, as a toast; "" if it is unlocked.
    std::string tip;
    // The player level that unlocks the feature; 0 if it doesn't depend on the level.
    int64_t level;
    // What unlocks the feature, as a label: "Reach level 10".
    std::string lockTip;

    explicit operator bool() const { return isUnlocked; }
  };
  struct Options {
    // Says "Clear more stages" in place of the stage's number.
    bool hidePointName = false;
  };
  // Tells whether the player may use the feature. A feature that the table lacks is unlocked.
  Unlock isUnlock(const Value& featureId, Options options = {false}) const;
  // True if the player may see the feature's entry, which can still be locked.
  bool canShow(const Value& featureId) const;

  // True if all conditions of a table's cell hold, such as {"LEVEL": 10, "VIP": 2}. An empty cell always holds.
  bool isConditionReached(const Value& condition) const;
  // Adds the test for a condition, by its key in the tables. The System that adds it must be `started` by its module,
  // so that it exists in time: a key without a test logs an error and counts as not reached.
  using ConditionTest = Callback<bool(const Value& wanted)>;
  void registerCondition(const std::string& key, ConditionTest isReached);
  // Adds the most common kind of test: the condition holds when the player's number is at least the wanted one.
  void registerNumber(const std::string& key, Callback<int64_t()> current);

  // Returns the records of the table "UnlockSystem" by id.
  const Value& getUnlockSystemsConfig() const;
  // Returns the records of the features that open at exactly this player level.
  std::vector<Value> getUnlockSystemsByLevel(int64_t level) const;
  // Returns the name of a hero quality's colour, such as "purple", for texts.
  std::string getQualityUnlockStr(int64_t quality) const;

  // Notes which features are open. Those that open later are news, which a screen announces.
  void cacheLevelAndStage();
  // Called after every change of the player's data: looks for features that have opened.
  void backupUnlockSystem();
  // Returns the records of newly opened features that the screen is to announce. Each is returned only once.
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
