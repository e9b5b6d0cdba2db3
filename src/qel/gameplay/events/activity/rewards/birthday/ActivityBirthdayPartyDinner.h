#pragma once

#include "qel/gameplay/events/activity/model/ActivityTask.h"
#include "qel/gameplay/events/activity/model/BaseActivity.h"

class BagSystem;
struct GoalRow;

// A task of the party as the screens list it.
struct PartyTask {
  std::string taskId;
  ActivityTaskStatus taskStatus;
  int64_t currentValue, targetValue;

  // Title, progress and rewards, without a button.
  GoalRow describe() const;
};

// The birthday party: login tasks give cakes, and those handed in count for the player's steps and for everybody's.
class ActivityBirthdayPartyDinner : public BaseActivity {
 public:
  static constexpr const char* kType = "BIRTHDAY";
  using BaseActivity::BaseActivity;
  void synchronize(const Value& data) override;
  // Maps are merged level by level. The keys that a level lists under "unset" go first.
  static void updateTableDataAuto(Value& target, const Value& data);

  // For display: what can be claimed first, what was claimed last.
  std::vector<PartyTask> getRewardList(bool inStepOrder = false) const;
  std::vector<PartyTask> getServerRewardList() const { return sortForDisplay(list(_serverTask, "Server_Task")); }
  std::vector<PartyTask> getLoginTask() const { return sortForDisplay(list(_loginTask, "Login_Task")); }

  struct Progress {
    int64_t own = 0, target = 0;
    std::string taskId;
    bool operator==(const Progress&) const = default;
  };
  // Against the next step. Beyond the last one, the own progress is lowered to it.
  Progress getProgressNum() const;
  int64_t getSelfProgress() const { return _selfProgress; }
  bool getAllFinished() const { return _allFinished; }
  // The first of the party's items that he holds, else the first.
  std::string getPartyItem() const;

  bool hasServerRewardCanGet() const { return hasClaimable(_serverTask); }
  bool hasLoginRewardCanGet() const { return hasClaimable(_loginTask); }
  bool hasStepRewardCanGet() const { return hasClaimable(_progressTask); }
  bool hasRewardRedpoint() const { return hasLoginRewardCanGet() || hasStepRewardCanGet(); }
  bool hasItemRedpoint() const;
  // Whether the time stored under the key lies in another game day.
  static bool hasTimeRedpoint(std::string_view key, int64_t nowMs);
  bool hasRedPoint() const override { return hasRewardRedpoint() || hasServerRewardCanGet(); }

  // From when steps and everybody's tasks pay, in seconds.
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
