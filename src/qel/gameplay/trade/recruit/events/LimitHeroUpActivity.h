#pragma once

#include "qel/gameplay/trade/recruit/events/RecruitActivity.h"
#include "qel/gameplay/trade/recruit/model/RecruitBox.h"

// The rate-up: some heroes come more often, one of them is guaranteed, and every draw counts towards boxes.
class LimitHeroUpActivity : public RecruitActivity {
 public:
  explicit LimitHeroUpActivity(std::string id);
  void synchronize(const Value& data) override;

  // All but the single draw.
  Pools getBatchPools() const;
  int64_t getDrawTimes() const { return _drawTimes; }
  int64_t getNextSSRTimes() const { return _nextSSRTimes; }
  bool isUseCoupon() const { return _isUseCoupon; }
  bool usesCouponsFor(std::string_view poolType) const override {
    return poolType != RecruitPoolType::kTime || _isUseCoupon;
  }

  const RecruitBoxes& getTimesBoxList() const { return _timesBoxList; }
  const Value& getBoxesBubbleData() const { return getSetting("AmountBubble"); }
  bool hasCanRecevieBox() const { return hasReadyRecruitBox(_timesBoxList); }

  // What its page shows.
  std::string getTabName() const override;
  std::string_view getBackGround() const { return getSetting("BG").text(); }
  std::string_view getShowSect() const { return getSetting("ShowSect").text(); }
  // Hero ids: those who stand on it, and those of its strip.
  const Value& getPortrait() const { return getSetting("ShowHero"); }
  const Value& getShowSpecial() const { return getSetting("ShowSpecial"); }
  // Rarity to stars.
  const Value& getRarityStar() const { return getSetting("RarityStar"); }
  // What waits in the last box.
  const Value& getShowItem() const;

  // What its preview shows; see RecruitHeroPreviewMediator.h.
  const Value& getPreviewHero() const { return getSetting("show"); }
  // A list of {`title`, `hero`: a list of {`ID`, `rate`, `up`}}.
  const Value& getShowRate() const { return getSetting("showrate"); }
  static std::string_view getHomeBubbleText() { return "TLU_Bubble"; }

  std::string_view getSwitch() const override { return "closeLimitHeroUp"; }
  bool hasRedPoint() const override;

 private:
  RecruitBoxes _timesBoxList;
  int64_t _drawTimes = 0, _nextSSRTimes;
  bool _isUseCoupon = false;
};
