#include "qel/gameplay/trade/recharge/view/offers/ChargeGuideMediator.h"

#include "qel/assets/rows/GoalListWidget.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/trade/recharge/controller/RechargeOffers.h"
#include "qel/utils/links/UrlEntryManage.h"

void ChargeGuideMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("Offer_Guide"));
  std::vector<GoalRow> rows;
  for (const ChargeGuide::Entry& entry : _offers->getGuide().getShowList())
    rows.push_back({.title = Strings::get(entry.config["Name"].text()),
                    .text = Strings::get(entry.config["Desc"].text()),
                    .picture = entry.config["Picture"].asText(),
                    .button = Strings::get("Recharge_GoTo"),
                    .onClick = whileAlive([this, config = entry.config] { follow(config); })});
  bindWidget<GoalListWidget>("main.entries", {.emptyText = Strings::get("ChargeGuide_Done")})->refresh(rows);
}

void ChargeGuideMediator::follow(const Value& entry) {
  _offers->requestGuideSeen(entry["Id"].asText(), whileAlive([this, entry] {
                              const Ref<RechargeOffers> context(_offers.get());
                              close();
                              openUrl(*context, entry["URL"].text());
                            }));
}
