#pragma once

#include <string>
#include <string_view>

#include "foundation/EventType.h"
#include "qel/base/server/Request.h"
#include "qel/gameplay/events/miniGame/model/MiniGameActivity.h"
#include "qel/gameplay/events/miniGame/model/clubMiniGame/BasicClubGame.h"
#include "qel/gameplay/events/miniGame/model/clubMiniGame/ClubMiniGameList.h"
#include "qel/gameplay/events/miniGame/model/rank/MiniGameRank.h"
#include "vosk/Actor.h"

class ActivitySystem;
class BattleGate;
class ClubSystem;
class MiniGameService;

class BreakoutSystem;
class JumpSystem;
class PlaneWarSystem;
class ProposalSystem;

// The arcade. It owns the systems of its games and the data of the club's games, and sends their requests. Callbacks
// run on success only, unless they take the response.
class MiniGameSystem : public Actor {
 public:
  using Done = Callback<void()>;

  MiniGameSystem();
  ~MiniGameSystem() override;

  BreakoutSystem* getBreakoutSystem() const { return _breakoutSystem.get(); }
  JumpSystem* getJumpSystem() const { return _jumpSystem.get(); }
  PlaneWarSystem* getPlaneWarSystem() const { return _planeWarSystem.get(); }
  ProposalSystem* getProposalSystem() const { return _proposalSystem.get(); }
  BasicClubGame* getGameByType(std::string_view type) const { return _clubGames.getGameByType(type); }
  // Returns the first open event with a game of that `MiniGameType`; null if there is none.
  MiniGameActivity* getActivityByGameType(std::string_view type) const;
  // Returns false, and tells the player, if mini-games are forbidden, as while the player's challenge in the chat waits
  // for an opponent.
  bool mayBegin() const;

  // Requests of events.
  void requestActivityGameBegin(const std::string& activityId, Done callback);
  // Dispatches EVT_ACTIVITY_MINIGAME_RESULT_SCUESS when the answer comes.
  void requestActivityGameResult(const std::string& activityId, const Value& result);
  void requestActivityGameBuyTimes(const std::string& activityId, Done callback);
  void requestActivityScoreReward(const std::string& activityId, int64_t score, Callback<void(const Value&)> rewarded);
  void requestActivityRankData(const std::string& activityId, int64_t from, int64_t to, Done callback);
  MiniGameRank& getActivityRank() { return _activityRank; }

  // Requests of the club's games.
  void requestClubGameStart(const std::string& gameId, Done callback);
  // Dispatches EVT_CLUB_MINIGAME_RESULT_SCUESS when the answer comes.
  void requestClubGameFinish(const std::string& gameId, const Value& result);
  void requestClubGameBuyTimes(std::string_view type, Done callback);
  void requestClubGameCustom(const std::string& gameId, Value params, ResponseCallback callback);
  void requestClubGameInfo(const std::string& gameId, Done callback);
  void requestClubGameRankData(std::string_view type, int64_t from, int64_t to, Done callback);
  void tryEnterClubGameRank(std::string_view type);
  // Offers to buy one more play, or tells the player that no more can be bought.
  void offerClubPlay(const BasicClubGame& game);

  // Requests of games at points of the campaign.
  void tryEnterByStage(const std::string& stagePointId);
  void requestStageGameBegin(const std::string& stagePointId, ResponseCallback callback);
  void requestStageGameFinish(const std::string& stagePointId, const Value& result, ResponseCallback callback);

  bool hasRedPoint() override;
  void syncDiff(std::string_view part, const Value& data) override;
  void syncDel(std::string_view part, const Value& data) override;

 protected:
  void userInject() override;

 private:
  void onStagePoint(const Event& event);
  ResponseCallback tellResult(EventType type);

  Inject<ActivitySystem> _activitySystem{this};
  Inject<BattleGate> _gate{this};
  Inject<ClubSystem> _clubSystem{this};
  Inject<MiniGameService> _miniGameService{this};

  ClubMiniGameList _clubGames;
  MiniGameRank _activityRank;
  Ref<BreakoutSystem> _breakoutSystem;
  Ref<JumpSystem> _jumpSystem;
  Ref<PlaneWarSystem> _planeWarSystem;
  Ref<ProposalSystem> _proposalSystem;
};
