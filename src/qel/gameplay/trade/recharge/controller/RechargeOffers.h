#pragma once

#include <string>
#include <vector>

#include "qel/gameplay/trade/recharge/model/ChargeGuide.h"
#include "vosk/Injectable.h"

class FirstRechargeGifts;
class RechargeService;

// The banners of the tab "rechargeOffers": the gifts for first payments, events about payments, the popup for valued
// members, and the recharge guide.
class RechargeOffers : public Injectable {
 public:
  struct Offer {
    // The id of the offer's record in "RechargeOffer".
    std::string id;
    // The end that the banner counts down to, in seconds of server time; 0 if it has no countdown.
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
