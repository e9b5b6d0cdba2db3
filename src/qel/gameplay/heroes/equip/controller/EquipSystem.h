#pragma once

#include "qel/gameplay/heroes/equip/controller/EquipRedPoints.h"
#include "qel/gameplay/shared/entries/EntryKeeper.h"

class HeroCombatRise;
class HeroService;

// All that screens and features ask of equipment: `EquipLookups` and `EquipRedPoints` answer questions; here are the
// way in and the requests.
class EquipSystem : public EquipRedPoints, public EntryKeeper {
 public:
  // To the equipment tab of the hero screen: {`id`, `equipIndex`, `enterView`}, each optional.
  bool tryEnter(const Value& data, const Callback<void(Value)>& gotoView = {}) override;
  bool hasRedPoint() override { return hasRedPointByHomeEquipEnter(); }
  void describeEntry(std::string_view entryId, EntryState& state) override;
  // The screen of equipment draws, or why not.
  void tryEnterDraw();

  // {`decomposeL`}: the rarities whose pieces the server decomposes as they come.
  void synchronize(const Value& settings);
  // The player's pieces and these settings.
  void syncLogin(std::string_view part, const Value& develop) override;
  void syncDiff(std::string_view part, const Value& develop) override;
  void syncDel(std::string_view part, const Value& equips) override;
  const Value& getAutoDecomposeList() const { return _autoDecomposeList; }
  bool getAutoDecomposeR() const { return _autoDecomposeR; }
  bool getAutoDecomposeSR() const { return _autoDecomposeSR; }

  // The requests check nothing. Each tells of its success by an event of EquipEvents.h; those that name a hero first
  // keep his combat, for `HeroCombatRise::checkCombatChange`.
  void requestWearEquip(std::string_view heroId, int position, std::string_view uid);
  void requestTakeOffEquip(std::string_view heroId, int position);
  // `equips`: uid to position.
  void requestOneKeyWearEquip(std::string_view heroId, const Value& equips);
  void requestOneKeyTakeOffEquip(std::string_view heroId);
  void requestUpEquipLevel(std::string_view uid);
  void requestOneKeyLevelUpEquips(std::string_view heroId);
  // He ticked "don't ask again" at its price. That holds until he leaves.
  bool isLevelAllSilenced() const { return _isLevelAllSilenced; }
  void silenceLevelAll() { _isLevelAllSilenced = true; }
  // `consumeItems`: a list of one {`costType`, `costItemId`, `amount`}.
  void requestUpEquipStar(std::string_view uid, const Value& consumeItems);
  void requestComposeNewEquip(std::string_view equipId);
  // Both show what came back.
  void requestDecomposeEquip(std::string_view uid);
  void requestDecomposeEquipInBatch(const Value& uids);
  // Switches that rarity over.
  void requestDecomposeEquipStatus(int rarity);

  // A roll, or the saving of the last one.
  void requestEquipAttachMagic(std::string_view uid, std::string_view badgeId, bool isSave, std::string_view heroId);
  // `count` is how many are made; `itemInfos` a list of {`itemId`, `itemNum`}, done in order.
  void requestEquipMagicBadgeCompose(std::string_view badgeId, int64_t count);
  void requestEquipMagicBadgeComposeBatch(const Value& itemInfos);

 protected:
  void userInject() override;

 private:
  void registerConditionValues();
  void keepCombat(std::string_view heroId);
  // The callback of a request whose event carries its parameters, and of one whose event carries the answer.
  auto thenTell(EventType event, const Value& params);
  auto thenTellAnswer(EventType event);

  Inject<HeroCombatRise> _combatRise{this};
  Inject<HeroService> _service{this};
  Value _autoDecomposeList;
  bool _autoDecomposeR = false, _autoDecomposeSR = false, _isLevelAllSilenced = false;
};
