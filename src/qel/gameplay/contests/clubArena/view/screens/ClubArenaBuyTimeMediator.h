#pragma once

#include "qel/base/text/Strings.h"
#include "qel/gameplay/contests/clubArena/controller/ClubArenaSystem.h"
#include "qel/gameplay/shared/popups/BuyTimesMediator.h"

// Offers one more challenge: {`diamond`, `useTicket`}. It only asks; the screen that has opened it buys after a `kOK`.
class ClubArenaBuyTimeMediator : public BuyTimesMediator {
 protected:
  BuyTimes makeContent(const Value& data) override {
    const bool usesTicket = data["useTicket"].isOn();
    return {.text = Strings::get("ClubArena_Buy"),
            .currency = usesTicket ? ClubArenaSystem::getTicketId() : "IR_Diamond",
            .priceOf = [price = usesTicket ? 1 : data["diamond"].asInt()](int64_t) { return price; },
            .onBuy = [](BuyTimes::Order, Callback<void()> done) { done(); }};
  }
};
