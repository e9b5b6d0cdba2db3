#pragma once

#include "qel/base/server/Request.h"
#include "qel/gameplay/contests/arena/model/Arena.h"
#include "qel/gameplay/shared/entries/EntryKeeper.h"
#include "vosk/Actor.h"

class ArenaBattles;
class ArenaService;
class CustomDataSystem;
class DevelopSystem;
class PlayerInfoSystem;

// The arena, in which players' teams attack each other for ranks, season after season. Players can also "worship" those
// with the highest ranks, which pays, and lends them a hero. docs/arena.md names the parts beside this class.
class ArenaSystem : public Actor, public EntryKeeper {
 public:
  static constexpr const char* kTicketId = "IM_ArenaTimes";

  Arena& getArena() { return _arena; }
  ArenaChallengeRecord& getChallengeRecord() { return _arena.getChallengeRecord(); }
  int64_t getChallengeTime() { return getChallengeRecord().challengeTime; }
  int64_t getTicketCount() const;
  int64_t getBuyChallengeCost(int64_t curTimes, int64_t buyTimes = 1) const;
  int64_t getRefreshEnemyCost();
  int64_t getRetainTime(const ArenaOppoRecord& record) const;
  bool checkHeroIsWorshiped(const std::string& rid) const;
  int64_t getWorshipMaxTimes() const;
  bool isOwn(const std::string& rid) const;
  // Returns the season's ids, which requests for a player's card contain.
  Value describeSeason() const;
  void showPlayer(const std::string& rid);

  bool hasRedPointForChallenge();

  // On success the requests update the model, and most of them dispatch an event to the screens.
  void requestArenaData(const Value& state, Callback<void()> callFunc, Callback<void()> onRefused = {},
                        bool blockUI = true);
  void requestGetMyRank(Callback<void()> callFunc);
  void requestRefreshPlayer();
  void requestArenaWorship(const ArenaOppoRecord& rival);
  void requestBuyChallengeTimes(int64_t buyNum, Callback<void()> callBack);
  void requestChangeDeclare(const std::string& text);
  void requestSetTipState(bool wantsTip);
  void requestOffTip();
  void requestChangePlayerImage(const std::string& headImg);

  // Returns the handler of an answer. On success it updates the model before it calls `then`. The arena's other parts
  // use it, too.
  ResponseCallback whenSynced(Callback<void(const Value& data)> then, Callback<void(int code)> onRefused = {});

  void arenaToRecruit(const Value& data = {}, const Callback<void(Value)>& gotoView = {});
  bool tryEnter(const Value& data, const Callback<void(Value)>& gotoView = {}) override;
  bool hasRedPoint() override;
  void describeEntry(std::string_view entryId, EntryState& state) override;
  void doReset(std::string_view resetId, const Value& value, const Value& data) override;
  void syncDiff(std::string_view part, const Value& data) override;
  void listenPush() override;

 private:
  void syncArenaData(const Value& data);
  void syncExtraLoginArenaData(const Value& data);
  void checkResponseCode(int code);

  Inject<ArenaBattles> _battles{this};
  Inject<ArenaService> _service{this};
  Inject<CustomDataSystem> _customData{this};
  Inject<DevelopSystem> _developSystem{this};
  Inject<PlayerInfoSystem> _playerInfoSystem{this};
  Arena _arena;
};
