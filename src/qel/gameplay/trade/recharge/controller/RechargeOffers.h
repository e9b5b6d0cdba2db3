#pragma once

#include <string>
#include <vector>

#include "qel/gameplay/trade/recharge/model/ChargeGuide.h"
#include "vosk/Injectable.h"

class FirstRechargeGifts;
class RechargeService;

// The banners of the tab "rechargeOffers": everything that is sold for a limited time, and the recharge guide.
class RechargeOffers : public Injectable {
 public:
  struct Offer {
    // The id of the offer's record in "RechargeOffer".
    std::string id;
    // When the offer ends, in seconds of server time; 0 if it has no end.
    int64_t endsAt = 0;
    bool hasRedPoint = false;
  };

  void synchronize(const Value& data) { _guide.synchronize(data["chargeGuide"]); }

  std::vector<Offer> getOffers() const;
  bool hasRedPoint() const;

  const ChargeGuide& getGuide() const { return _guide; }
  void requestGuideSeen(const std::string& id, Callback<void()> callback);

 private:
  Inject<FirstRechargeGifts> _firstGifts{this};
  Inject<RechargeService> _service{this};
  ChargeGuide _guide;
};
