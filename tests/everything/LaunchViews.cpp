#include "foundation/Json.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/game/QelGame.h"
#include "qel/launch/login/model/Login.h"
#include "qel/utils/loading/LoadingMediator.h"
#include "qel/utils/loading/LoadingWidget.h"
#include "tests/everything/ViewSamples.h"
#include "vosk/Injector.h"

static const ViewSample kServers("ServerListView", [](QelGame& game) {
  game.getInjector()->getInstance<Login>()->sync(parseJson(R"({
      "sec_list": [{"sec": "1", "name": "Dawn Harbour", "onlineFull": 1}, {"sec": "2", "name": "Quiet Valley"},
                   {"sec": "3", "name": "Crown Summit", "recommend": 1}],
      "sec_role_info": {"1": {"headId": "H001", "level": 60}, "3": {"headId": "H003", "level": 4}}})"));
  return Value();
});
static const ViewSample kAnnouncement("serverAnnounceView", [](QelGame&) {
  return ConfigReader::getRecordById("DataFile", "server/announcement")["Content"];
});
static const ViewSample kLoginAlert("loginAlertView", parseJson(R"({
    "title": "Notice", "content": "This server is full. Please choose another.", "sureBtn": {}})"));
static const ViewSample kLoading("loadingView", [](QelGame& game) {
  const auto plan = make<LoadingPlan>();
  plan->widget = game.getInjector()->instantiate<LoadingWidget>(ConfigReader::getRecordById("Loading", "1"));
  return Value::map({{"plan", plan}});
});
