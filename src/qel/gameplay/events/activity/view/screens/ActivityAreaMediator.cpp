#include "qel/gameplay/events/activity/view/screens/ActivityAreaMediator.h"

#include "engine/nodes/Text.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/rows/Countdown.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/shared/boards/SpStageRuleMediator.h"

void ActivityAreaMediator::setupUIViewHierarchy(const Value& data) {
  QelAreaViewMediator::setupUIViewHierarchy(data);
  _activity = Ref<BaseActivity>(ActivityScreens::find(*this, data, _types));
  if (!_activity) {
    child("main")->setVisible(false);
    delayCallByTime(0, bind(&ActivityAreaMediator::leaveEnded));
    return;
  }
  _activity->whenClosed(bind(&ActivityAreaMediator::leaveEnded));
  setupView();
}

void ActivityAreaMediator::leaveEnded() {
  ActivityScreens::tellOver(*this, getEndText());
  ActivityScreens::leave(*this);
}

void ActivityAreaMediator::bindTopBar(std::vector<std::string> currencies, std::string title) {
  bindWidget<TopInfoWidget>("topinfo_node", {.title = title.empty() ? _activity->getTabName() : title,
                                             .currencyInfo = std::move(currencies),
                                             .onBack = bind(&ActivityAreaMediator::goBack),
                                             .hasAnim = true});
}

void ActivityAreaMediator::startCountdown() {
  Countdown::start(child<Text>("main.txt_time"), {.endsAt = _activity->getEndTime() / 1000,
                                                  .format = Strings::get("Activity_TimeLeft") + " ${time}"});
}

void ActivityAreaMediator::bindRules(std::string configId, const Value& params) {
  ui::onTap(
      *this, child("main.btn_rules"), [=, this] { showRules(*this, _activity->getTabName(), configId, params); },
      "Se_Click_Common_1");
}

void ActivityAreaMediator::bindSideButton(std::string_view path, std::string_view textKey, Callback<void()> onClick) {
  bindWidget<ThreeLevelViceButton>(path, {.text = Strings::get(textKey), .onClick = std::move(onClick)});
}

void ActivityAreaMediator::send(int subCommand, Value params, Callback<void(const Value&)> onDone,
                                Callback<void()> onRefused) {
  _activitySystem->requestDoActivity(_activity->getId(), params.set("doActivityType", subCommand),
                                     onSuccess([onDone](const Value& data) { onDone(data); }),
                                     whileAlive([onRefused](const Response&) { onRefused(); }));
}

void ActivityAreaMediator::keepFresh() {
  mapEventListener(EVT_ACTIVITY_RESET, &ActivityAreaMediator::requestFresh);
  requestFresh();
}

void ActivityAreaMediator::requestFresh() {
  if (_activity->isLive()) _activitySystem->requestActicityById(_activity->getId());
}
