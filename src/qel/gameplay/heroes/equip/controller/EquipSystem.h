#pragma once

#include "qel/gameplay/heroes/equip/controller/EquipRedPoints.h"
#include "qel/gameplay/shared/entries/EntryKeeper.h"

class HeroCombatRise;
class HeroService;

// All that screens and features ask of equipment. `EquipLookups` and `EquipRedPoints` answer questions; this class
// opens the screens and makes the requests.
class EquipSystem : public EquipRedPoints, public EntryKeeper {
 public:
  // Opens the equipment tab of the hero screen with {`id`, `equipIndex`, `enterView`}, each optional. If `gotoView` is
  // given, it gets the data and opens the screen instead. If the feature is locked, tells the player why and returns
  // false.
  bool tryEnter(const Value& data, const Callback<void(Value)>& gotoView = {}) override;
  bool hasRedPoint() override { return hasRedPointByHomeEquipEnter(); }
  void describeEntry(std::string_view entryId, EntryState& state) override;
  // Opens the screen of equipment draws, or tells the player why it is locked.
  void tryEnterDraw();

  // Takes over {`decomposeL`}: the rarities whose pieces the server decomposes as soon as the player gets them.
  void synchronize(const Value& settings);
  // These follow the player's pieces. The first two also pass the settings on to `synchronize`.
  void syncLogin(std::string_view part, const Value& develop) override;
  void syncDiff(std::string_view part, const Value& develop) override;
  void syncDel(std::string_view part, const Value& equips) override;
  const Value& getAutoDecomposeList() const { return _autoDecomposeList; }
  bool getAutoDecomposeR() const { return _autoDecomposeR; }
  bool getAutoDecomposeSR() const { return _autoDecomposeSR; }

  // The requests check nothing. After a success most of them dispatch an event of EquipEvents.h. Those that name a hero
  // first remember the hero's combat for `HeroCombatRise::checkCombatChange`.
  void requestWearEquip(std::string_view heroId, int position, std::string_view uid);
  void requestTakeOffEquip(std::string_view heroId, int position);
  // `equips` maps uids to positions.
  void requestOneKeyWearEquip(std::string_view heroId, const Value& equips);
  void requestOneKeyTakeOffEquip(std::string_view heroId);
  void requestUpEquipLevel(std::string_view uid);
  void requestOneKeyLevelUpEquips(std::string_view heroId);
  // True if the player has ticked "don't ask again" when asked about the price of levelling all pieces. It lasts until
  // the game is closed or the player logs out.
  bool isLevelAllSilenced() const { return _isLevelAllSilenced; }
  void silenceLevelAll() { _isLevelAllSilenced = true; }
  // `consumeItems` is a list with one {`costType`, `costItemId`, `amount`}; `costType` is an `EquipStarUpMaterialType`.
  void requestUpEquipStar(std::string_view uid, const Value& consumeItems);
  void requestComposeNewEquip(std::string_view equipId);
  // Both also show the player what comes back.
  void requestDecomposeEquip(std::string_view uid);
  void requestDecomposeEquipInBatch(const Value& uids);
  // Turns the automatic decomposing of a rarity, R or SR, on or off. Dispatches no event.
  void requestDecomposeEquipStatus(int rarity);

  // Uses up a badge to roll magic effects for the piece. If `isSave` is true, saves the last roll instead.
  void requestEquipAttachMagic(std::string_view uid, std::string_view badgeId, bool isSave, std::string_view heroId);
  // `count` is how many badges are made. `itemInfos` is a list of {`itemId`, `itemNum`}, carried out in its order.
  void requestEquipMagicBadgeCompose(std::string_view badgeId, int64_t count);
  void requestEquipMagicBadgeComposeBatch(const Value& itemInfos);

 protected:
  void userInject() override;

 private:
  void registerConditionValues();
  void keepCombat(std::string_view heroId);
  // Both return a callback that dispatches the event after a success: `thenTell` with `params`, `thenTellAnswer` with
  // the server's answer.
  auto thenTell(EventType event, const Value& params);
  auto thenTellAnswer(EventType event);

  Inject<HeroCombatRise> _combatRise{this};
  Inject<HeroService> _service{this};
  Value _autoDecomposeList;
  bool _autoDecomposeR = false, _autoDecomposeSR = false, _isLevelAllSilenced = false;
};
