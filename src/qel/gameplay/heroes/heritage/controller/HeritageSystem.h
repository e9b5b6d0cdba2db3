#pragma once

#include <map>

#include "qel/gameplay/heroes/heritage/model/HeritageHallList.h"
#include "qel/gameplay/shared/entries/EntryKeeper.h"
#include "vosk/Actor.h"

class DevelopSystem;
class HeroService;

// The heritage halls: see HeritageRules.h.
class HeritageSystem : public Actor, public EntryKeeper {
 public:
  using Done = Callback<void()>;
  using Id = std::string_view;

  void syncDiff(std::string_view part, const Value& data) override;
  HeritageHallList& getHeritageHallListOj() const;
  const std::vector<HeritageHall>& getHallList() const { return getHeritageHallListOj().getHallList(); }
  std::vector<std::span<const HeritageHall>> getPageList() const { return getHeritageHallListOj().getPageList(); }
  const HeritageHall& getHallById(Id hallId) const { return getHeritageHallListOj().getHallById(hallId); }
  // What the halls' skills add to the player's combat.
  int64_t getCombat() const;
  bool isActivityOpen() const { return false; }

  // A mode whose teams hold more than heroes says who carries a flag there, under its kind of view: "MythView",
  // "TeamBattleView". In a kind that nobody has registered, nobody does. `value` is what the mode keeps of that hero.
  using FlagTest = Callback<bool(Id flag, Id heroId, const Value& value)>;
  void registerFlagTest(std::string viewType, FlagTest test) { _flagTests[std::move(viewType)] = std::move(test); }
  bool carriesFlag(Id flag, Id heroId, const Value& value, std::string_view viewType) const;

  // Red points. With `checkState`, an empty slot that he hasn't seen hides all of its hall's.
  bool hasRedPoint() override { return hasRedPoint(false); }
  void describeEntry(std::string_view entryId, EntryState& state) override;
  bool hasRedPoint(bool checkState) const;
  bool hasHallRedPoint(Id hallId, bool checkState = false) const;
  bool hasHallGroupRedPoint(Id hallId, Id slotId, Id groupId) const;
  bool hasRedPointBySlot(Id hallId, Id slotId) const;
  bool hasActiveSkillRedPoint(Id hallId) const;
  // It takes more than the demand, where the level-up takes only as much.
  bool hasUpdateSkillRedPoint(Id hallId) const;

  // "New": a group has opened. `index` is its place in the slot, from 1, and `status` whether it is open.
  bool hasNewOpen() const;
  bool hasHallNewOpen(Id hallId) const;
  bool hasNewOpenTagBySlot(Id hallId, Id slotId) const;
  bool hasNewOpenTagByIds(Id hallId, int index, Id slotId, bool status) const;

  // The screens note what he has seen; this device remembers it.
  void markSlotSeen(Id hallId, Id slotId) const;
  void markGroupSeen(Id hallId, Id slotId, int index) const;
  void markSkillActivationSeen(Id hallId) const;

  // After a success the callback runs, and then the event of HeritageEvents.h. `heroId` is a form.
  void requestUnLockHeritage(Id heritageId, Done callFunc = {});
  void requestUnLockHeritageHero(Id heritageId, Id groupId, Id slotId, Id heroId, Done callFunc = {});
  void requestChangeHeritageHero(Id heritageId, Id groupId, Id slotId, Id heroId, Done callFunc = {});
  void requestUnLockHeritageSkill(Id heritageId, Done callFunc = {});
  void requestUpHeritageSkill(Id heritageId, Done callFunc = {}, Done onRefusal = {});
  // {`tasks`: slot id to {`heroId`, `currentValue`, `targetValue`}}: its next form, and the qualities.
  void requestGetHeritageTask(Callback<void(const Value& data)> callFunc);
  // {`maxValues`: by hall id}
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
