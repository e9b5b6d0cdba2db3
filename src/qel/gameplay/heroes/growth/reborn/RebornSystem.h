#pragma once

#include "qel/gameplay/heroes/growth/GrowthSystem.h"
#include "qel/rules/growth/Rebirth.h"

struct Response;

// The entries by which a screen offers the kinds of rebirth. `index` is the position of a piece of equipment.
namespace HeroRebornUIType {
struct Entry {
  std::string_view rebornType;
  int index = 0;
};
inline constexpr Entry kHeroExp{HeroRebornType::kHeroExp}, kHeroQuality{HeroRebornType::kHeroQuality},
    kHeroSkill{HeroRebornType::kHeroSkill}, kEquipQuality{HeroRebornType::kEquipQuality},
    kEquipStarWeapon{HeroRebornType::kEquipStar, 1}, kEquipStarClothes{HeroRebornType::kEquipStar, 2},
    kEquipStarDecorationOne{HeroRebornType::kEquipStar, 3}, kEquipStarDecorationTwo{HeroRebornType::kEquipStar, 4};
inline constexpr Entry kAll[] = {kHeroExp,
                                 kHeroQuality,
                                 kHeroSkill,
                                 kEquipQuality,
                                 kEquipStarWeapon,
                                 kEquipStarClothes,
                                 kEquipStarDecorationOne,
                                 kEquipStarDecorationTwo};
}  // namespace HeroRebornUIType

// Rebirth. What comes back and what it costs is reckoned by `Rebirth`, as on the server.
class RebornSystem : public GrowthSystem {
 public:
  // Don't keep it: it ends with the next diff.
  Rebirth plan(std::string_view rebornType, const RebornTarget& target) const;
  bool getCheckRebornLimit(std::string_view type, const RebornTarget& target) const {
    return plan(type, target).isOpen();
  }
  // The text "HeroReborn_<about>_<type>"; a rebirth of stars names the piece.
  std::string describe(const char* about, std::string_view type, const RebornTarget& target) const;
  // Of any kind.
  bool canBeReborn(const std::string& heroId) const;
  bool getCheckRebornCanPayOpen(std::string_view type, const RebornTarget& target) const {
    return plan(type, target).isPayOpen();
  }
  bool checkCanRebornByLimitConfig(std::string_view type, const RebornTarget& target, int64_t limit) const {
    return plan(type, target).reaches(limit);
  }
  // Item id to count, at full value; of the experience that share.
  Value getRebornResByType(std::string_view type, const RebornTarget& target) const {
    return plan(type, target).getResources();
  }
  Value rebornHeroExpRes(const RebornTarget& target, double rateFactor = 1) const {
    return plan(HeroRebornType::kHeroExp, target).getResources(rateFactor);
  }
  Value getBaseCost(std::string_view type, const RebornTarget& target) const {
    return plan(type, target).getBaseCost();
  }
  // The diamonds of the paid variant; and the fixed cost with them, without any least surcharge.
  int64_t getBasePayCost(std::string_view type, const RebornTarget& target) const {
    return plan(type, target).getSurcharge();
  }
  Value getSubPayCost(std::string_view type, const RebornTarget& target) const {
    return Rebirth::addDiamonds(getBaseCost(type, target), getBasePayCost(type, target));
  }
  // Kind to {`times`}.
  const Value& getHeroRebornListOj() const { return _rebirths; }
  const Value& getRebornOjByType(std::string_view rebornType) const { return _rebirths[rebornType]; }

  using Done = Callback<void()>;
  void requestHeroExpReborn(const std::string& heroId, bool isPay, Done done = {});
  void requestHeroQualityReborn(const std::string& heroId, bool isPay, Done done = {});
  void requestHeroSkillReborn(const std::string& heroId, bool isPay, Done done = {});
  void requestEquipQualityReborn(const std::string& heroId, bool isPay, Done done = {});
  void requestEquipStarReborn(const std::string& heroId, const Value& equipId, bool isPay, Done done = {});

  void syncDiff(std::string_view part, const Value& data) override;

 private:
  using Send = void (HeroService::*)(const Value&, bool, Callback<void(const Response&)>);
  void send(Send request, const std::string& heroId, bool isPay, Done done, Value params = {});

  Value _rebirths;
};
