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

// The ladder's part on the game server: the way in, the season, the search for a rival, and the result of a match.
// Callbacks run only if the request succeeds.
class LadderMatchSystem : public Actor, public EntryKeeper {
 public:
  LadderSeason* getLadderSeason() { return &_ladderSeason; }

  // Opens the entrance on the ladder's page. Players who have unlocked friend battles but not the ladder get the friend
  // room.
  bool tryEnter(const Value& data, const Callback<void(Value)>& gotoView = {}) override;
  // Returns from a match to the ladder's page. With `isRequest` it first waits for the season's new data.
  void enterLadderMainView(bool isRequest, Value data = {});
  void requestLadderInfo(Callback<void()> callback = {}, bool blockUI = true);
  void refreshSeasonInfo(Callback<void()> callback = {}, bool blockUI = true);

  // True from the search for a rival until the player is back from the match.
  bool isEnterPvp() const { return _isEnterPvp; }
  void requestMatch();
  void requestCancelMatch();
  void refreshMatchingHeartbeat(Callback<void()> callback = {});
  // Confirms the match that was found. `data` is the push that told of it.
  void requestEnsureMatch(const Value& data);
  // Connects to the battle server of a match. `data` holds {`ip`, `port`, `roomId`, `infos`}.
  void enterRtPvp(const Value& data);
  void requestEnsureConnectPvp();
  // Called when the game can't reach the battle server's port. Tells the player why, and calls the match off unless it
  // has begun.
  void callOffMatch();
  // Asks for the result until the match is settled, four times at most, and shows it. `resultData` is the battle's
  // {`winner`, `reason`, `detail`}.
  void requestBattleResult(const Value& resultData, int requestCount = 0);
  void showResultView(const Value& resultData, const Value& data);
  // Goes to the home screen from a match that has no result to show.
  void leaveForHome();

  // The next two note the player's present challenge state and grade, so that a later change can be told. The getters
  // return std::nullopt before the first match's result.
  void setOldChallengeState() { _oldChallengeState = _ladderSeason.getChallengeState(); }
  void setOldGrade() { _oldGrade = _ladderSeason.getGrade().getGradeId(); }
  std::optional<kLadderChallengeStatus> getOldChallengeState() const { return _oldChallengeState; }
  std::optional<int> getOldGrade() const { return _oldGrade; }
  // Returns "up" or "down" if the last result has changed the grade and the player hasn't been shown that yet,
  // otherwise "".
  std::string getGradeChangeStatus() const;

  // True if the ladder is open today and the time is within its daily hours, both ends included.
  bool isTodayOpen() const;
  bool isCurSeasonEndDay() const;
  // Returns the second at which the season opens, by default the next season. Returns std::nullopt if the season isn't
  // known.
  std::optional<int64_t> getNextSeasonOpenTime(std::optional<int> seasonId = {}) const;
  // True if the player has switched off the warning of a slow connection for today.
  bool isSelectShowNetTips() const;
  void silenceNetTips();
  // True if the season hasn't been announced to the player yet.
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
  // True if the reward of the current task can be taken.
  bool hasRedPoint() override;
  void describeEntry(std::string_view entryId, EntryState& state) override;
  void syncDiff(std::string_view, const Value& tasks) override { synchronizeRtpkTask(tasks); }
  void syncLogin(std::string_view part, const Value& data) override;
  // Leads the player back into the match that ran when their game ended, or to its result.
  void startAfterLogin() override;
  void doReset(std::string_view resetId, const Value& value, const Value& data) override;
  void listenPush() override { listen(); }

 private:
  void listen();
  void listenMatchNotify();
  void listenMatchFail();
  bool isLadderUnlocked() const;
  void readSeason(const Value& data);
  void returnToMatch(const Value& match);

  // Opened instead of the ladder for players who haven't unlocked the ladder.
  Inject<Actor> _friendRooms{this, "FriendPvpSystem"};
  Inject<CustomDataSystem> _customData{this};
  Inject<DevelopSystem> _developSystem{this};
  Inject<HomePopupQueue> _homePopups{this};
  Inject<LadderController> _ladderController{this};
  Inject<LadderMatchService> _ladderMatchService{this};
  Inject<SystemKeeper> _systemKeeper{this};
  LadderSeason _ladderSeason;
  bool _isEnterPvp = false;
  // The match that the login told of: {`rival`, `battleRoom`}, or an empty map if it has ended meanwhile.
  Value _missedMatch;
  std::optional<kLadderChallengeStatus> _oldChallengeState;
  std::optional<int> _oldGrade;
};
