#pragma once

#include "qel/gameplay/contests/rtpvp/model/LadderSeason.h"
#include "qel/gameplay/shared/entries/EntryKeeper.h"
#include "vosk/Actor.h"

class CustomDataSystem;
class DevelopSystem;
class HomePopupQueue;
class LadderController;
class LadderMatchService;
class SystemKeeper;
class Text;

// The ladder as the game server knows it: the way in, the season, matching, and the result of a match. Callbacks run on
// success only.
class LadderMatchSystem : public Actor, public EntryKeeper {
 public:
  LadderSeason* getLadderSeason() { return &_ladderSeason; }

  // Players who have friend battles but not yet the ladder get the friend room.
  bool tryEnter(const Value& data, const Callback<void(Value)>& gotoView = {}) override;
  // Back to the ladder's page; with `isRequest` only once the server has told how things stand.
  void enterLadderMainView(bool isRequest, Value data = {});
  void requestLadderInfo(Callback<void()> callback = {}, bool blockUI = true);
  void refreshSeasonInfo(Callback<void()> callback = {}, bool blockUI = true);

  // A match is under way, from asking for it until the player is back.
  bool isEnterPvp() const { return _isEnterPvp; }
  void requestMatch();
  void requestCancelMatch();
  void refreshMatchingHeartbeat(Callback<void()> callback = {});
  // `data` is the notification that it answers.
  void requestEnsureMatch(const Value& data);
  // {`ip`, `port`, `roomId`, `infos`}
  void enterRtPvp(const Value& data);
  void requestEnsureConnectPvp();
  // His game doesn't get through to the battle server: he hears why, and nobody has lost.
  void callOffMatch();
  // Asks until the match is settled, four times at most. `resultData` is the battle's {`winner`, `reason`, `detail`}.
  void requestBattleResult(const Value& resultData, int requestCount = 0);
  void showResultView(const Value& resultData, const Value& data);
  // Gives the match up without a result, and goes to the home screen.
  void leaveForHome();

  // What held before the last result; nothing before the first.
  void setOldChallengeState() { _oldChallengeState = _ladderSeason.getChallengeState(); }
  void setOldGrade() { _oldGrade = _ladderSeason.getGrade().getGradeId(); }
  std::optional<kLadderChallengeStatus> getOldChallengeState() const { return _oldChallengeState; }
  std::optional<int> getOldGrade() const { return _oldGrade; }
  // "up", "down" or empty.
  std::string getGradeChangeStatus() const;

  // Within the daily hours, both ends included.
  bool isTodayOpen() const;
  bool isCurSeasonEndDay() const;
  // Of the next season, unless another is named; nothing for one that isn't known.
  std::optional<int64_t> getNextSeasonOpenTime(std::optional<int> seasonId = {}) const;
  // The player wants no warning of a weak network today.
  bool isSelectShowNetTips() const;
  void silenceNetTips();
  // It hasn't been announced to him yet.
  bool isNewSeasonOpen() const;
  void markSeasonAnnounced();

  struct MapInfo {
    std::string path, city, name, time;
  };
  static MapInfo getMapInfo();
  static const Value& getGradeConfig(int grade);
  static void setGradeTextEffect(Text* text);
  static void setLightTextEffect(Text* text);

  void synchronizeRtpkInfo(const Value& data) { _ladderSeason.synchronizeRtpkInfo(data); }
  void synchronizeRtpkTask(const Value& data) { _ladderSeason.synchronizeRtpkTask(data); }
  // The reward of the task in turn can be taken.
  bool hasRedPoint() override;
  void describeEntry(std::string_view entryId, EntryState& state) override;
  void syncDiff(std::string_view, const Value& tasks) override { synchronizeRtpkTask(tasks); }
  void syncLogin(std::string_view part, const Value& data) override;
  // Back into the match during which his game ended.
  void startAfterLogin() override;
  void doReset(std::string_view resetId, const Value& value, const Value& data) override;
  void listenPush() override { listen(); }

 private:
  void listen();
  void listenMatchNotify();
  void listenMatchFail();
  bool isLadderUnlocked() const;
  void returnToMatch(const Value& match);

  // Theirs is the same door.
  Inject<Actor> _friendRooms{this, "FriendPvpSystem"};
  Inject<CustomDataSystem> _customData{this};
  Inject<DevelopSystem> _developSystem{this};
  Inject<HomePopupQueue> _homePopups{this};
  Inject<LadderController> _ladderController{this};
  Inject<LadderMatchService> _ladderMatchService{this};
  Inject<SystemKeeper> _systemKeeper{this};
  LadderSeason _ladderSeason;
  bool _isEnterPvp = false;
  // {`rival`, `battleRoom`}; an empty map when it has ended meanwhile.
  Value _missedMatch;
  std::optional<kLadderChallengeStatus> _oldChallengeState;
  std::optional<int> _oldGrade;
};
