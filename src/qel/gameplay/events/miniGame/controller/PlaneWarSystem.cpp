/*
 * Opens the plane war from a campaign point, an event or the club, and works out which of the club
 * game's tasks and weekly scores have a reward waiting. Event and club data are fetched through
 * MiniGameSystem on each call. Only the campaign stage is kept here, and it is filled before its
 * view is opened.
 */
#include "qel/gameplay/events/miniGame/controller/PlaneWarSystem.h"

#include <algorithm>

#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/events/miniGame/controller/MiniGameSystem.h"
#include "qel/gameplay/events/miniGame/model/MiniGameActivity.h"
#include "qel/gameplay/events/miniGame/service/MiniGameService.h"
#include "qel/rules/miniGame/MiniGameRules.h"
#include "vosk/Injector.h"

std::string PlaneWarSystem::getGameDesc() const { return Strings::get("PlaneGameDesc1"); }

MiniGameActivity* PlaneWarSystem::getPlaneWarActivity() const {
  return _miniGameSystem->getActivityByGameType(MiniGameType::kPlaneWar);
}

ClubPlaneGame* PlaneWarSystem::getClubGamePlaneData() const {
  return static_cast<ClubPlaneGame*>(_miniGameSystem->getGameByType(MiniGameType::kPlaneWar));
}

void PlaneWarSystem::tryEnterByStage(const std::string& stagePointId) {
  const Value& config = ConfigReader::getDataByNameIdAndKey("StagePoint", stagePointId, "PointGameConfig");
  if (!config) return;
  _planeWarStage.sync(config);
  // The name of the top view has to be read before the dispatch, because EVT_SWITCH_VIEW puts
  // another view in its place.
  _planeWarStage.setReplacedView(getInjector()->getInstance<BaseSceneMediator>("activeScene")->getTopViewName());
  dispatch(ViewEvent(EVT_SWITCH_VIEW, "PlaneWarStageView", {},
                     Value::map({{"pointId", _planeWarStage.getPointId()}, {"stagePointId", stagePointId}})));
}

void PlaneWarSystem::tryEnterByActivity() {
  // The event must be open when this is called, since getPlaneWarActivity returns null otherwise.
  const Value pointId = getPlaneWarActivity()->getMiniGameConfig()["point"];
  dispatch(ViewEvent(EVT_PUSH_VIEW, "PlaneWarActivityView", {}, Value::map({{"pointId", pointId}})));
}

void PlaneWarSystem::tryEnterByClub() {
  const std::string pointId = getClubGamePlaneData()->getGamePointId();
  dispatch(ViewEvent(EVT_PUSH_VIEW, "PlaneWarClubView", {}, Value::map({{"pointId", pointId}})));
}

TaskStatus PlaneWarSystem::getPlaneClubGameScoreStatusById(int64_t score) const {
  const ClubPlaneGame* game = getClubGamePlaneData();
  // Reaching a threshold exactly is enough. With a weekly total of 500, a score of 600 is
  // kUnfinish, while 500 is kGet if the rewarded map has the key "500", and kFinishNotGet if not.
  if (score > game->getWeeklyTotalScore()) return TaskStatus::kUnfinish;
  return game->getWeeklyRewardedScore().has(std::to_string(score)) ? TaskStatus::kGet : TaskStatus::kFinishNotGet;
}

void PlaneWarSystem::requestPlaneClubGameTaskList(ResponseCallback callback) {
  _miniGameService->requestPlaneClubGameTaskList(
      Value::map({{"game", getClubGamePlaneData()->getId()}}), true,
      whileAlive([this, callback](const Response& response) {
        // Only a success replaces the tasks. The refresh and the callback follow either way, so
        // the caller has to look at the response itself.
        if (response.isSuccess()) getPlaneClubGameTaskListOj().synchronize(response.data["showTasks"]);
        dispatch(Event(EVT_REDPOINT_REFRESH));
        callback(response);
      }));
}

bool PlaneWarSystem::hasResidueDegree() const {
  return getPlaneWarActivity() && getClubGamePlaneData()->getTimes() > 0;
}

bool PlaneWarSystem::isTodayNotPlayed() const {
  // Compares the plays left with the maximum: 3 of 3 gives true, 2 of 3 false.
  return getPlaneWarActivity() && getClubGamePlaneData()->getTimes() == getClubGamePlaneData()->getTimesMax();
}

bool PlaneWarSystem::hasRedPointByReward() const {
  return getPlaneClubGameTaskListOj().hasRedPoint() ||
         std::ranges::any_of(getPlaneClubGameScoreListOj().getMap(), [this](const auto& threshold) {
           return getPlaneClubGameScoreStatusById(threshold.first) == TaskStatus::kFinishNotGet;
         });
}
