#pragma once

#include "qel/gameplay/trade/recruit/events/RecruitActivity.h"
#include "qel/gameplay/trade/recruit/model/RecruitBox.h"

// The rate-up, an event in which some heroes are drawn more often. One of them is guaranteed after a number of draws,
// and all draws count towards boxes.
class LimitHeroUpActivity : public RecruitActivity {
 public:
  explicit LimitHeroUpActivity(std::string id);
  void synchronize(const Value& data) override;

  // Returns all pools but that for a single draw.
  Pools getBatchPools() const;
  int64_t getDrawTimes() const { return _drawTimes; }
  // Returns the draws until a featured hero is certain.
  int64_t getNextSSRTimes() const { return _nextSSRTimes; }
  bool isUseCoupon() const { return _isUseCoupon; }
  bool usesCouponsFor(std::string_view poolType) const override {
    return poolType != RecruitPoolType::kTime || _isUseCoupon;
  }

  const RecruitBoxes& getTimesBoxList() const { return _timesBoxList; }
  const Value& getBoxesBubbleData() const { return getSetting("AmountBubble"); }
  bool hasCanRecevieBox() const { return hasReadyRecruitBox(_timesBoxList); }

  // What the event's tab and page show.
  std::string getTabName() const override;
  std::string_view getBackGround() const { return getSetting("BG").text(); }
  std::string_view getShowSect() const { return getSetting("ShowSect").text(); }
  // Ids of the heroes who stand on the page, and of those whose icons are in the strip on it.
  const Value& getPortrait() const { return getSetting("ShowHero"); }
  const Value& getShowSpecial() const { return getSetting("ShowSpecial"); }
  // Returns the number of stars that the icons in the strip show, by the hero's rarity.
  const Value& getRarityStar() const { return getSetting("RarityStar"); }
  // Returns the rewards of which the page shows the first beside the boxes.
  const Value& getShowItem() const;

  // What the preview shows. See RecruitHeroPreviewMediator.h.
  const Value& getPreviewHero() const { return getSetting("show"); }
  // Returns tables of rates: a list of {`title`, `hero`: a list of {`ID`, `rate`, `up`}}.
  const Value& getShowRate() const { return getSetting("showrate"); }
  static std::string_view getHomeBubbleText() { return "TLU_Bubble"; }

  std::string_view getSwitch() const override { return "closeLimitHeroUp"; }
  bool hasRedPoint() const override;

 private:
  RecruitBoxes _timesBoxList;
  int64_t _drawTimes = 0, _nextSSRTimes;
  bool _isUseCoupon = false;
};
