#pragma once

#include <map>

#include "qel/gameplay/heroes/heritage/model/HeritageHallList.h"
#include "qel/gameplay/shared/entries/EntryKeeper.h"
#include "vosk/Actor.h"

class DevelopSystem;
class HeroService;

// The player's heritage halls; see HeritageRules.h. Each slot of a hall belongs to a hero, who stands there in one of
// several forms, such as "Adept Striker". Heroes can also carry heritage flags. If enough heroes of a team carry the
// flags of a hall's skill, the skill helps that team.
class HeritageSystem : public Actor, public EntryKeeper {
 public:
  using Done = Callback<void()>;
  using Id = std::string_view;

  void syncDiff(std::string_view part, const Value& data) override;
  HeritageHallList& getHeritageHallListOj() const;
  const std::vector<HeritageHall>& getHallList() const { return getHeritageHallListOj().getHallList(); }
  std::vector<std::span<const HeritageHall>> getPageList() const { return getHeritageHallListOj().getPageList(); }
  const HeritageHall& getHallById(Id hallId) const { return getHeritageHallListOj().getHallById(hallId); }
  // Returns what the skills of all halls add to the player's combat.
  int64_t getCombat() const;
  bool isActivityOpen() const { return false; }

  // Tells whether a fighter carries a heritage flag, for a mode whose teams hold more than the player's heroes. `value`
  // is the hero's entry in the map that `HeritageIconInfoWidget` shows; embattle screens set it to true.
  using FlagTest = Callback<bool(Id flag, Id heroId, const Value& value)>;
  // Sets the test for a kind of view, such as "MythView" or "TeamBattleView".
  void registerFlagTest(std::string viewType, FlagTest test) { _flagTests[std::move(viewType)] = std::move(test); }
  // True if the hero carries the flag. If `viewType` is "", the hero's record tells; otherwise the test for that kind
  // of view does, and nobody carries flags where there is none.
  bool carriesFlag(Id flag, Id heroId, const Value& value, std::string_view viewType) const;

  // Red points. With `checkState`, an empty slot that the player hasn't looked at hides all of its hall's red points.
  bool hasRedPoint() override { return hasRedPoint(false); }
  void describeEntry(std::string_view entryId, EntryState& state) override;
  bool hasRedPoint(bool checkState) const;
  bool hasHallRedPoint(Id hallId, bool checkState = false) const;
  bool hasHallGroupRedPoint(Id hallId, Id slotId, Id groupId) const;
  bool hasRedPointBySlot(Id hallId, Id slotId) const;
  bool hasActiveSkillRedPoint(Id hallId) const;
  // True if the hall's value is above what the next level of the skill demands. If it is equal, the level can be had,
  // but there is no red point.
  bool hasUpdateSkillRedPoint(Id hallId) const;

  // "New" marks: a group of forms has opened, and the player hasn't looked at it. A slot with a red point has none.
  // `index` is the group's place in the slot, from 1, and `status` tells whether the group is open.
  bool hasNewOpen() const;
  bool hasHallNewOpen(Id hallId) const;
  bool hasNewOpenTagBySlot(Id hallId, Id slotId) const;
  bool hasNewOpenTagByIds(Id hallId, int index, Id slotId, bool status) const;

  // The screens call these when the player has seen something. It is remembered on this device.
  void markSlotSeen(Id hallId, Id slotId) const;
  void markGroupSeen(Id hallId, Id slotId, int index) const;
  void markSkillActivationSeen(Id hallId) const;

  // After a request has succeeded, `callFunc` is called and then its event of HeritageEvents.h is dispatched. `heroId`
  // is the id of a form.
  void requestUnLockHeritage(Id heritageId, Done callFunc = {});
  void requestUnLockHeritageHero(Id heritageId, Id groupId, Id slotId, Id heroId, Done callFunc = {});
  void requestChangeHeritageHero(Id heritageId, Id groupId, Id slotId, Id heroId, Done callFunc = {});
  void requestUnLockHeritageSkill(Id heritageId, Done callFunc = {});
  void requestUpHeritageSkill(Id heritageId, Done callFunc = {}, Done onRefusal = {});
  // Asks for the next form of each slot: {`tasks`: slot id to {`heroId`, `currentValue`, `targetValue`}}. `heroId` is
  // the form's id. The values are the quality of the slot's hero and the quality that the form needs.
  void requestGetHeritageTask(Callback<void(const Value& data)> callFunc);
  // Asks for the highest value that each hall can reach: {`maxValues`: hall id to value}.
  void requestGetHeritageMaxTask(Callback<void(const Value& data)> callFunc);

 private:
  std::string getSlotSeenKey(Id hallId, Id slotId) const;
  std::string getSkillSeenKey(Id hallId) const;
  std::string getOpeningSeenKey(Id hallId, int index, Id slotId) const;
  std::string getGroupSeenKey(Id hallId, Id slotId, Id groupId) const;
  auto tellSuccess(Callback<void(const Value&)> callFunc, EventType event, Value eventData = {});

  Inject<DevelopSystem> _developSystem{this};
  Inject<HeroService> _service{this};
  std::map<std::string, FlagTest, std::less<>> _flagTests;
};
