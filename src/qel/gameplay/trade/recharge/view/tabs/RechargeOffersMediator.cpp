#include "qel/gameplay/trade/recharge/view/tabs/RechargeOffersMediator.h"

#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/rows/Countdown.h"
#include "qel/assets/rows/EmptyNote.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/trade/recharge/controller/RechargeOffers.h"
#include "qel/gameplay/trade/recharge/view/RechargeLook.h"
#include "qel/gameplay/trade/recharge/view/RechargeMainMediator.h"

void RechargeOffersMediator::refreshView() {
  Node* banners = child("banners");
  banners->removeAllChildren();
  int index = 0;
  for (const RechargeOffers::Offer& offer : _offers->getOffers()) {
    const Value& row = ConfigReader::requireRecordById("RechargeOffer", offer.id);
    const Ref<Node> banner = ui::copyOf(child("clone_banner"), offer.id);
    banner->setPosition(static_cast<float>(232 + index % 2 * 466), static_cast<float>(480 - index / 2 * 137));
    banners->addChild(banner);
    banner->child<Image>("plate")->setPicture(row["Plate"].text());
    banner->child<Image>("emblem")->setPicture(row["Emblem"].text());
    banner->setText("txt_name", Strings::get(row["Name"].text()));
    banner->setText("txt_desc", Strings::get(row["Desc"].text()));
    if (offer.endsAt > 0)
      Countdown::start(banner->child<Text>("txt_time"), {.endsAt = offer.endsAt,
                                                         .format = Strings::get("Recharge_EndsIn"),
                                                         .onEnd = bind(&RechargeOffersMediator::refreshView)});
    RedPoint::addTo(banner.get(), [isRed = offer.hasRedPoint] { return isRed; });
    RechargeLook::onTap(*this, banner.get(), [this, view = row["View"].asText()] {
      dispatch(PopupEvent(
          view, {}, PopupDelegate().on("onRecharge", whileAlive([this](const Value&) { _host->onClickRechagre(); }))));
    });
    ++index;
  }
  showEmptyNote(child("empty"), index == 0 ? Strings::get("Recharge_NoOffers") : "", Ground::kDark);
}
