#include "qel/gameplay/events/activity/play/PlayScreen.h"

#include "engine/nodes/Text.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/rows/Countdown.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/shared/popups/SpStageRuleMediator.h"

void PlayScreen::setupUIViewHierarchy(const Value& data) {
  QelAreaViewMediator::setupUIViewHierarchy(data);
  if (data.has("activityId"))
    _activity = Ref<BaseActivity>(_activitySystem->getActivityById(data["activityId"].text()));
  else
    for (std::string_view type : _types)
      if (!_activity) _activity = Ref<BaseActivity>(_activitySystem->getActivityByType(type));
  if (!_activity || std::ranges::count(_types, _activity->getType()) == 0) {
    child("main")->setVisible(false);
    delayCallByTime(0, bind(&PlayScreen::leaveEnded));
    return;
  }
  _activity->whenClosed(bind(&PlayScreen::leaveEnded));
  _activity->noteEntered();
  showEvent();
}

void PlayScreen::leaveEnded() {
  ui::toast(*this, getEndText());
  dismiss();
}

void PlayScreen::bindTopBar(std::vector<std::string> currencies, std::string title) {
  bindWidget<TopInfoWidget>("topinfo_node", {.title = title.empty() ? _activity->getTabName() : title,
                                             .currencyInfo = std::move(currencies),
                                             .onBack = bind(&PlayScreen::goBack),
                                             .hasAnim = true});
}

void PlayScreen::startCountdown() {
  Countdown::start(child<Text>("main.txt_time"), {.endsAt = _activity->getEndTime() / 1000,
                                                  .format = Strings::get("Activity_TimeLeft") + " ${time}"});
}

void PlayScreen::bindRules(std::string configId, const Value& params) {
  ui::onTap(
      *this, child("main.btn_rules"), [=, this] { showRules(*this, _activity->getTabName(), configId, params); },
      "Se_Click_Common_1");
}

void PlayScreen::bindSideButton(std::string_view path, std::string_view textKey, Callback<void()> onClick) {
  bindWidget<ThreeLevelViceButton>(path, {.text = Strings::get(textKey), .onClick = std::move(onClick)});
}

void PlayScreen::send(int subCommand, Value params, Callback<void(const Value&)> onDone, Callback<void()> onRefused) {
  _activitySystem->requestDoActivity(_activity->getId(), params.set("doActivityType", subCommand),
                                     onSuccess([onDone](const Value& data) { onDone(data); }),
                                     whileAlive([onRefused](const Response&) { onRefused(); }));
}

void PlayScreen::keepFresh() {
  mapEventListener(EVT_ACTIVITY_RESET, &PlayScreen::requestFresh);
  requestFresh();
}

void PlayScreen::requestFresh() {
  if (_activity->isLive()) _activitySystem->requestActicityById(_activity->getId());
}
