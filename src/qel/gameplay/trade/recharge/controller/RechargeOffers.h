#pragma once

#include <string>
#include <vector>

#include "qel/gameplay/trade/recharge/model/ChargeGuide.h"
#include "vosk/Injectable.h"

class FirstRechargeGifts;
class RechargeService;

// The cards of the tab "rechargeOffers": whatever is sold for a while, and the guide to other ways of paying.
class RechargeOffers : public Injectable {
 public:
  struct Offer {
    // Its record of "RechargeOffer".
    std::string id;
    // Server seconds; 0 when it stays.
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
