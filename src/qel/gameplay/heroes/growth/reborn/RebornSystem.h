#pragma once

#include "qel/gameplay/heroes/growth/GrowthSystem.h"
#include "qel/rules/growth/Rebirth.h"

struct Response;

// The kinds of rebirth in the order of the screen's tabs. `index` is the position of the piece of equipment that is
// reborn, or 0.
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

// A rebirth undoes one kind of a hero's growth and gives back what went into it; a free one gives back only a part.
// `Rebirth` works out what comes back and what that costs, here and on the server.
class RebornSystem : public GrowthSystem {
 public:
  // Don't keep the result: it ends with the next change of the player's data.
  Rebirth plan(std::string_view rebornType, const RebornTarget& target) const;
  bool getCheckRebornLimit(std::string_view type, const RebornTarget& target) const {
    return plan(type, target).isOpen();
  }
  // Returns the text "HeroReborn_<about>_<type>". For a rebirth of equipment stars it names the piece.
  std::string describe(const char* about, std::string_view type, const RebornTarget& target) const;
  // True if any kind of rebirth is open for the hero.
  bool canBeReborn(const std::string& heroId) const;
  bool getCheckRebornCanPayOpen(std::string_view type, const RebornTarget& target) const {
    return plan(type, target).isPayOpen();
  }
  bool checkCanRebornByLimitConfig(std::string_view type, const RebornTarget& target, int64_t limit) const {
    return plan(type, target).reaches(limit);
  }
  // Returns what that kind of growth has cost, item id to count. A free rebirth gives back only a part of it.
  Value getRebornResByType(std::string_view type, const RebornTarget& target) const {
    return plan(type, target).getResources();
  }
  // Returns exp items that are worth as much as the hero's exp, or as the share `rateFactor` of it.
  Value rebornHeroExpRes(const RebornTarget& target, double rateFactor = 1) const {
    return plan(HeroRebornType::kHeroExp, target).getResources(rateFactor);
  }
  Value getBaseCost(std::string_view type, const RebornTarget& target) const {
    return plan(type, target).getBaseCost();
  }
  // Returns the diamonds that a paid rebirth costs beyond the fixed price.
  int64_t getBasePayCost(std::string_view type, const RebornTarget& target) const {
    return plan(type, target).getSurcharge();
  }
  // Returns the whole price of a paid rebirth. What is really paid may be more, since a minimum applies to its
  // diamonds.
  Value getSubPayCost(std::string_view type, const RebornTarget& target) const {
    return Rebirth::addDiamonds(getBaseCost(type, target), getBasePayCost(type, target));
  }
  // Returns how often each kind of rebirth was done: kind to {`times`}.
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
