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

// The plane war outside a run: its three ways in, and the club's tasks and weekly rewards.
class PlaneWarSystem : public Actor {
 public:
  explicit PlaneWarSystem(MiniGameSystem* manager) : _miniGameSystem(manager) {}

  std::string getGameDesc() const;
  const PlaneWarStage& getPlaneWarStage() const { return _planeWarStage; }
  // Nothing while none is open.
  MiniGameActivity* getPlaneWarActivity() const;
  ClubPlaneGame* getClubGamePlaneData() const;

  // Each takes the place of the present screen.
  void tryEnterByStage(const std::string& stagePointId);
  void tryEnterByActivity();
  void tryEnterByClub();

  ClubPlaneGameTaskList& getPlaneClubGameTaskListOj() const { return getClubGamePlaneData()->getTaskList(); }
  const ClubPlaneGameScoreList& getPlaneClubGameScoreListOj() const { return getClubGamePlaneData()->getScoreList(); }
  TaskStatus getPlaneClubGameScoreStatusById(int64_t score) const;
  void requestPlaneClubGameTaskList(ResponseCallback callback = {});

  // These two are about the club's game, but hold only while the event is open.
  bool hasResidueDegree() const;
  bool isTodayNotPlayed() const;
  bool hasRedPointByReward() const;

 private:
  Inject<MiniGameService> _miniGameService{this};
  MiniGameSystem* _miniGameSystem;
  PlaneWarStage _planeWarStage;
};
