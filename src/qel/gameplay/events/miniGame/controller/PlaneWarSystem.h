#pragma once

#include <string>

#include "qel/base/server/Request.h"
#include "qel/gameplay/events/miniGame/model/clubMiniGame/ClubPlaneGame.h"
#include "qel/gameplay/events/miniGame/model/clubMiniGame/ClubPlaneGameScoreList.h"
#include "qel/gameplay/events/miniGame/model/clubMiniGame/ClubPlaneGameTaskList.h"
#include "qel/gameplay/events/miniGame/model/plane/PlaneWarStage.h"
#include "qel/gameplay/player/task/model/Condition.h"
#include "vosk/Actor.h"

class MiniGameService;

class MiniGameActivity;
class MiniGameSystem;

// The plane war outside its runs: the three ways into it, and the club's tasks and weekly rewards.
class PlaneWarSystem : public Actor {
 public:
  explicit PlaneWarSystem(MiniGameSystem* manager) : _miniGameSystem(manager) {}

  std::string getGameDesc() const;
  const PlaneWarStage& getPlaneWarStage() const { return _planeWarStage; }
  // Returns null if no event of the plane war is open.
  MiniGameActivity* getPlaneWarActivity() const;
  ClubPlaneGame* getClubGamePlaneData() const;

  // Open the game's screen. A point of the campaign replaces the present screen, the event and the club's game lie over
  // it.
  void tryEnterByStage(const std::string& stagePointId);
  void tryEnterByActivity();
  void tryEnterByClub();

  ClubPlaneGameTaskList& getPlaneClubGameTaskListOj() const { return getClubGamePlaneData()->getTaskList(); }
  const ClubPlaneGameScoreList& getPlaneClubGameScoreListOj() const { return getClubGamePlaneData()->getScoreList(); }
  TaskStatus getPlaneClubGameScoreStatusById(int64_t score) const;
  void requestPlaneClubGameTaskList(ResponseCallback callback = {});

  // True if the player has plays of the club's game left, and if all of today's are left. Both are false while no event
  // of the plane war is open.
  bool hasResidueDegree() const;
  bool isTodayNotPlayed() const;
  bool hasRedPointByReward() const;

 private:
  Inject<MiniGameService> _miniGameService{this};
  MiniGameSystem* _miniGameSystem;
  PlaneWarStage _planeWarStage;
};
