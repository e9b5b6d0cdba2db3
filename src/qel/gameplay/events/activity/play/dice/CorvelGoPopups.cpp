/*
 * Fills two popups of the dice walk from the data they are opened with. The exchange popup lets
 * the player choose an amount, sends it to the activity system and closes once that succeeds. The
 * other shows either rule texts or a row of rewards, on the same frame.
 */
#include "qel/gameplay/events/activity/play/dice/CorvelGoPopups.h"

#include "qel/assets/Shorthand.h"
#include "qel/assets/rows/RewardRow.h"
#include "qel/assets/widgets/AmountWidget.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"

void ActivityCorvelGoExchangeMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("MidAutumnRabbitButton_1"));
  const Ref<BaseActivity> activity(data["activity"].asObject<BaseActivity>());
  if (!activity) return;
  // An exchange makes no sense after the event has ended, so the popup goes with it.
  activity->whenClosed(whileAlive([this] { close(); }));
  const int64_t held = _bagSystem->getItemCount(data["fromItemId"].text());
  ui::showReward(*this, child("main.item"), Value::map({{"code", data["fromItemId"]}, {"amount", held}}));
  auto showCount = [this](int64_t count) {
    setText("main.txt_count", Strings::get("CorvelGO_Plays", {{"num", count}}));
  };
  // The limit stays between 1 and 999: 40 held items allow 40, 5000 allow 999, and with none held
  // it is still 1.
  auto* amount =
      bindWidget<AmountWidget>("main.amount", {.most = std::clamp<int64_t>(held, 1, 999), .onChange = showCount});
  auto exchange = [=, this] {
    _activitySystem->requestDoActivity(*activity, Value::map({{"doActivityType", 105}, {"count", amount->getAmount()}}),
                                       onSuccess([this] { close(); }));
  };
  bindWidget<TwoLevelMainButton>("main.btn_exchange", {.text = Strings::get("Play_Exchange"), .onClick = exchange});
}

void CorvelGoRuleMediator::enterWithData(const Value& data) {
  const bool isRule = data["isRule"].isOn();
  // The field `rule` holds text keys or rewards, depending on `isRule`. For rewards, the list gets
  // a single fixed heading, and the row added below carries the rewards themselves.
  SpStageRuleMediator::enterWithData(
      Value::map({{"title", Strings::get("CorvelGO_UI_3")},
                  {"ruleList", isRule ? data["rule"] : Value::list({"CorvelGO_Found"})}}));
  if (isRule) return;
  const Ref<Node> row = make<Node>();
  row->setContentSize({getPanelWidth(), 80});
  fillRewardRow(*this, row.get(), data["rule"]);
  addPanel(row);
}
