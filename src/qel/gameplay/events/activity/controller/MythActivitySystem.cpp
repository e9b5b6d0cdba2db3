/*
 * Fetches a part of a ranking and stores it in the event's own object before the caller is told.
 */
#include "qel/gameplay/events/activity/controller/MythActivitySystem.h"

#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/events/activity/play/myth/MythActivity.h"
#include "vosk/Injector.h"

void MythActivitySystem::requestMythPlayerRankData(std::string_view id, std::string_view childId, int from, int to,
                                                   ResponseCallback callback) {
  const Value params = Value::map({{"activityId", id}, {"childId", childId}, {"first", from}, {"last", to}});
  getService()->requestMythRanking(
      params, true, whileAlive([this, params, callback](const Response& response) {
        // Looked up only when the answer arrives, because the event may have closed meanwhile. The
        // callback then still runs, but nothing is stored.
        auto* myth =
            getInjector()->getInstance<ActivitySystem>()->getActivityById<MythActivity>(params["activityId"].text());
        if (myth && response.isSuccess()) myth->syncPlayerRank(response.data);
        callback(response);
      }));
}
