#pragma once

#include <map>

#include "qel/gameplay/trade/recruit/model/RecruitBox.h"
#include "qel/gameplay/trade/recruit/model/RecruitPool.h"

// The standard pools, and what belongs to them: the boxes for diamond draws, the hero whom the player wishes for (the
// poster hero), and the choice to pay with coupons or not.
class RecruitPoolManager final : public RecruitPoolOwner {
 public:
  using Pools = std::map<std::string, Ref<RecruitPool>, std::less<>>;

  RecruitPoolManager();
  RecruitPoolManager(const RecruitPoolManager&) = delete;
  // Takes the player's "drawInfo", or what has changed in it.
  void sync(const Value& data);

  Player* getPlayer() const override { return _player; }
  void setPlayer(Player* player) { _player = player; }
  const Pools& getRecruitPools() const { return _pools; }
  // Returns null if there is no such pool.
  RecruitPool* getRecruitPoolById(std::string_view id) const;
  int64_t getDiamondRecruitTimes() const { return _diamondRecruitTimes; }
  // Returns the draws until the wished hero is certain to come.
  int64_t getNextSSRTimes() const { return _nextSSRTimes; }

  // Makes all boxes anew, closed.
  void initBoxesData();
  // The boxes are sorted by the draws that they need. Indexes count from 1.
  const RecruitBoxes& getBoxesData() const { return _boxes; }
  const RecruitBox& getBoxDataByIndex(size_t index) const { return _boxes.at(index - 1); }
  bool hasCanRecevieBox() const { return hasReadyRecruitBox(_boxes); }
  const Value& getBoxesBubbleData() const;
  int64_t getBoxRewardRecruitTimes() const { return _boxRewardRecruitTimes; }
  void setBoxRewardRecruitTimes(int64_t times) { _boxRewardRecruitTimes = times; }

  const std::string& getPosterHeroId() const { return _posterHeroId; }
  // Returns the heroes whom the player can wish for. Empty until `RecruitSystem::requestPosterHeroIds` was answered.
  const std::vector<std::string>& getPosterHeroIdList() const { return _posterHeroIdList; }
  void syncPosterHeroIdList(const Value& heroIds);
  // The place in `getPosterHeroIdList` of the hero whom the player looks at, counting from 1. 0 for the wished hero.
  size_t getCurPosterIndex() const { return _curPosterIndex; }
  void setCurPosterIndex(size_t index) { _curPosterIndex = index; }

  bool getIsUseDiaCoupon() const { return _isUseDiaCoupon; }
  bool getIsUseEquipCoupon() const { return _isUseEquipCoupon; }
  bool getUseSignetDrawCoupon() const { return _useSignetDrawCoupon; }
  bool usesCouponsFor(std::string_view poolType) const override;

 private:
  void syncBoxes(const Value& data);
  void syncFreeDraws(const Value& data);

  Player* _player = nullptr;
  Pools _pools;
  RecruitBoxes _boxes;
  int64_t _boxRewardRecruitTimes = 0, _diamondRecruitTimes = 0, _nextSSRTimes;
  std::string _posterHeroId = "H002";
  std::vector<std::string> _posterHeroIdList;
  size_t _curPosterIndex = 0;
  bool _isUseDiaCoupon = true, _isUseEquipCoupon = true, _useSignetDrawCoupon = true;
};
