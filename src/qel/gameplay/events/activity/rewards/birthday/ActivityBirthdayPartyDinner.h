#pragma once

#include "qel/gameplay/events/activity/model/ActivityTask.h"
#include "qel/gameplay/events/activity/model/BaseActivity.h"

class BagSystem;
struct GoalRow;

// A task of the birthday party, as screens list it.
struct PartyTask {
  std::string taskId;
  ActivityTaskStatus taskStatus;
  int64_t currentValue, targetValue;

  // Returns what a goal row shows: title, progress and rewards, without a button.
  GoalRow describe() const;
};

// The birthday party. Login tasks give cakes. Cakes that the player hands in count for the player's own steps, and for
// the tasks of all players together.
class ActivityBirthdayPartyDinner : public BaseActivity {
 public:
  static constexpr const char* kType = "BIRTHDAY";
  using BaseActivity::BaseActivity;
  void synchronize(const Value& data) override;
  // Merges `data` into `target`, level by level. Keys that a level lists under "unset" are removed first.
  static void updateTableDataAuto(Value& target, const Value& data);

  // Returns the player's own steps. Unless `inStepOrder` is set, those that can be claimed come first, claimed ones
  // last.
  std::vector<PartyTask> getRewardList(bool inStepOrder = false) const;
  std::vector<PartyTask> getServerRewardList() const { return sortForDisplay(list(_serverTask, "Server_Task")); }
  std::vector<PartyTask> getLoginTask() const { return sortForDisplay(list(_loginTask, "Login_Task")); }

  struct Progress {
    int64_t own = 0, target = 0;
    std::string taskId;
    bool operator==(const Progress&) const = default;
  };
  // Returns the player's progress towards the next step. After the last step, the progress is lowered to that step.
  Progress getProgressNum() const;
  int64_t getSelfProgress() const { return _selfProgress; }
  bool getAllFinished() const { return _allFinished; }
  // Returns the first of the party's items that the player has; if there is none, the first of all.
  std::string getPartyItem() const;

  bool hasServerRewardCanGet() const { return hasClaimable(_serverTask); }
  bool hasLoginRewardCanGet() const { return hasClaimable(_loginTask); }
  bool hasStepRewardCanGet() const { return hasClaimable(_progressTask); }
  bool hasRewardRedpoint() const { return hasLoginRewardCanGet() || hasStepRewardCanGet(); }
  bool hasItemRedpoint() const;
  // True if the time that is stored on this device under the key is missing or belongs to another game day.
  static bool hasTimeRedpoint(std::string_view key, int64_t nowMs);
  bool hasRedPoint() const override { return hasRewardRedpoint() || hasServerRewardCanGet(); }

  // Returns the second from which steps and the common tasks pay their rewards.
  int64_t getGetRewardTime() const;
  std::string getBirthdayModelId() const { return getActivityConfig()["Model"].asText(); }
  double getBirthdayModelScaleNum() const { return getActivityConfig()["scale"].asNumber(1); }
  const Value& getBirthdayModelOffsetNum() const { return getActivityConfig()["offset"]; }
  std::string getTitleImage() const { return getActivityConfig()["title"].asText(); }

 private:
  std::vector<PartyTask> list(const Value& tasks, const char* setting) const;
  static std::vector<PartyTask> sortForDisplay(std::vector<PartyTask> tasks);
  static bool hasClaimable(const Value& tasks);

  Inject<BagSystem> _bagSystem{this};
  Value _serverTask, _progressTask, _loginTask;
  mutable int64_t _selfProgress = 0;
  bool _allFinished = false;
};
