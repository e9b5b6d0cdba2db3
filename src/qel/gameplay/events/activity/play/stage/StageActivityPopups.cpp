#include "qel/gameplay/events/activity/play/stage/StageActivityPopups.h"

#include "qel/assets/icons/IconFactory.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/events/activity/play/stage/StageActivity.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "vosk/Injector.h"

BattleReport StageActivityWinMediator::makeContent(const Value& data) {
  const Value& answer = data["data"];
  const int64_t score = answer["score"].asInt(), before = answer["lastMaxScore"].asInt();
  BattleReport report = BattleResultMediator::makeContent(data);
  report.hasWon = true;
  report.rewards = answer["rewards"];
  report.changes = {{.name = Strings::get("Play_Score"), .after = std::to_string(score)},
                    {Strings::get("StageAct_BestScore"), score > before ? std::to_string(before) : "",
                     std::to_string(std::max(score, before))}};
  if (score <= before) report.note = Strings::get("StageAct_NoRecord");
  return report;
}

void StageActivityBuyTicketsMediator::provide(Injectable& screen, StageActivity& activity, int64_t tickets,
                                              Callback<void()> sweep) {
  if (screen.getInjector()->getInstance<BagSystem>()->getItemCount(activity.getTicketId()) >= tickets) return sweep();
  screen.dispatch(PopupEvent("StageActivityBuyTicketsView",
                             Value::map({{"fromWipe", true}, {"activity", Ref<StageActivity>(&activity)}}),
                             [sweep](const Value& answer) {
                               if (answer["gotoWipe"].isOn()) sweep();
                             }));
}

BuyTimes StageActivityBuyTicketsMediator::makeContent(const Value& data) {
  const Ref<StageActivity> activity(data["activity"].asObject<StageActivity>());
  if (!activity) return {};
  const Value& config = activity->getActivityConfig();
  auto buy = [this, activity, fromWipe = data["fromWipe"].isOn()](BuyTimes::Order order, Callback<void()>) {
    _activitySystem->requestDoActivity(*activity, Value::map({{"doActivityType", 111}, {"count", order.times}}),
                                       onSuccess([this, fromWipe] {
                                         close(Value::map({{"gotoWipe", fromWipe}}));
                                       }));
  };
  return {.title = Strings::get("StageAct_Tickets"),
          .text = Strings::get("StageAct_BuyTickets", {{"num", config["dailyTickets"][0]["amount"]}}),
          .picture = IconFactory::createItemPicPath(activity->getTicketId()),
          .priceList = config["ticketPrices"].asText(),
          .bought = activity->getBoughtTickets(),
          .most = config["mostBuys"].asInt(),
          .mostAtOnce = config["mostBuys"].asInt(),
          .onBuy = whileAlive(buy)};
}
