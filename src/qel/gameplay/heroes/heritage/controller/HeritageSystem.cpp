#include "qel/gameplay/heroes/heritage/controller/HeritageSystem.h"

#include <algorithm>

#include "engine/files/UserDefaults.h"
#include "foundation/Format.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/heritage/HeritageEvents.h"
#include "qel/gameplay/heroes/hero/service/HeroService.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/rules/heroes/HeroPrototype.h"

namespace {

Value nameHall(std::string_view heritageId) { return Value::map({{"heritageId", heritageId}}); }

Value nameForm(std::string_view heritageId, std::string_view groupId, std::string_view slotId,
               std::string_view heroId) {
  return nameHall(heritageId).set("groupId", groupId).set("slotId", slotId).set("heroId", heroId);
}

Callback<void(const Value&)> withoutData(Callback<void()> callFunc) {
  return [callFunc](const Value&) { callFunc(); };
}

}  // namespace

void HeritageSystem::syncDiff(std::string_view, const Value&) {
  getHeritageHallListOj().sync(_developSystem->getPlayer()->getDevelopment("heritage"));
}

HeritageHallList& HeritageSystem::getHeritageHallListOj() const {
  return *_developSystem->getPlayer()->getHeritageHallList();
}

int64_t HeritageSystem::getCombat() const {
  int64_t combat = 0;
  for (const HeritageHall& hall : getHallList()) combat += hall.getSkill().getCombat();
  return combat;
}

bool HeritageSystem::carriesFlag(Id flag, Id heroId, const Value& value, std::string_view viewType) const {
  if (viewType.empty()) {
    const HeroPrototype* hero = HeroPrototype::find(heroId);
    return hero && hero->hasHeritageFlag(flag);
  }
  const auto test = _flagTests.find(viewType);
  return test != _flagTests.end() && test->second(flag, heroId, value);
}

void HeritageSystem::describeEntry(std::string_view, EntryState& state) {
  state.hasArrow = std::exchange(state.hasRedPoint, false);
  if (hasNewOpen()) state.mark = Strings::get("Heritage_New");
}

bool HeritageSystem::hasRedPoint(bool checkState) const {
  return std::ranges::any_of(getHallList(),
                             [&](const HeritageHall& hall) { return hasHallRedPoint(hall.getId(), checkState); });
}

bool HeritageSystem::hasHallRedPoint(Id hallId, bool checkState) const {
  const HeritageHall& hall = getHallById(hallId);
  if (!hall.getIsOpen()) return false;
  if (hall.getStatus() != HeritageHallState::kUnLock) return hall.getStatus() == HeritageHallState::kCanUnLock;
  for (const HeritageSlot& slot : hall.getSlotList())
    if (hasRedPointBySlot(hallId, slot.getId())) return !checkState;
  return hasActiveSkillRedPoint(hallId) || hasUpdateSkillRedPoint(hallId);
}

bool HeritageSystem::hasHallGroupRedPoint(Id hallId, Id slotId, Id groupId) const {
  const HeritageHall& hall = getHallById(hallId);
  const HeritageSlot* slot = hall.getSlotById(slotId);
  const HeritageHeroGroup* group = slot ? slot->getGroupById(groupId) : nullptr;
  if (!hall.getIsOpen() || !group) return false;
  return (group->isOpen() && !UserDefaults::getFlag(getGroupSeenKey(hallId, slotId, groupId))) ||
         hasActiveSkillRedPoint(hallId);
}

bool HeritageSystem::hasRedPointBySlot(Id hallId, Id slotId) const {
  const HeritageSlot* slot = getHallById(hallId).getSlotById(slotId);
  return slot && slot->getCurHeroId().empty() && !UserDefaults::getFlag(getSlotSeenKey(hallId, slotId));
}

bool HeritageSystem::hasActiveSkillRedPoint(Id hallId) const {
  const HeritageHall& hall = getHallById(hallId);
  return hall.getIsOpen() && hall.getSkill().getStatus() == HeritageSkillState::kCanUnLock &&
         !UserDefaults::getFlag(getSkillSeenKey(hallId));
}

bool HeritageSystem::hasUpdateSkillRedPoint(Id hallId) const {
  const HeritageHall& hall = getHallById(hallId);
  return hall.getIsOpen() && hall.getSkill().getStatus() != HeritageSkillState::kMaxLevel &&
         hall.getTotalValue() > hall.getSkill().getDemand();
}

bool HeritageSystem::hasNewOpen() const {
  return std::ranges::any_of(getHallList(), [&](const HeritageHall& hall) { return hasHallNewOpen(hall.getId()); });
}

bool HeritageSystem::hasHallNewOpen(Id hallId) const {
  const HeritageHall& hall = getHallById(hallId);
  return hall.getIsOpen() && hall.getStatus() != HeritageHallState::kLock &&
         std::ranges::any_of(hall.getSlotList(),
                             [&](const HeritageSlot& slot) { return hasNewOpenTagBySlot(hallId, slot.getId()); });
}

bool HeritageSystem::hasNewOpenTagBySlot(Id hallId, Id slotId) const {
  const HeritageSlot* slot = getHallById(hallId).getSlotById(slotId);
  if (!slot) return false;
  int index = 0;
  for (const HeritageHeroGroup& group : slot->getGroupList())
    if (hasNewOpenTagByIds(hallId, ++index, slotId, group.isOpen())) return true;
  return false;
}

bool HeritageSystem::hasNewOpenTagByIds(Id hallId, int index, Id slotId, bool status) const {
  return status && !hasRedPointBySlot(hallId, slotId) &&
         !UserDefaults::getFlag(getOpeningSeenKey(hallId, index, slotId));
}

void HeritageSystem::markSlotSeen(Id hallId, Id slotId) const {
  UserDefaults::setFlag(getSlotSeenKey(hallId, slotId), true);
}

void HeritageSystem::markGroupSeen(Id hallId, Id slotId, int index) const {
  const HeritageHeroGroup& group =
      getHallById(hallId).getSlotById(slotId)->getGroupList().at(static_cast<size_t>(index - 1));
  UserDefaults::setFlag(getOpeningSeenKey(hallId, index, slotId), true);
  UserDefaults::setFlag(getGroupSeenKey(hallId, slotId, group.getId()), true);
}

void HeritageSystem::markSkillActivationSeen(Id hallId) const { UserDefaults::setFlag(getSkillSeenKey(hallId), true); }

std::string HeritageSystem::getSlotSeenKey(Id hallId, Id slotId) const {
  return StringFormat("hasRedPointBySlot{}{}{}", hallId, slotId, _developSystem->getPlayer()->getRid());
}

std::string HeritageSystem::getSkillSeenKey(Id hallId) const {
  return StringFormat("hasActiveSkillRedPoint{}{}", hallId, _developSystem->getPlayer()->getRid());
}

std::string HeritageSystem::getOpeningSeenKey(Id hallId, int index, Id slotId) const {
  return StringFormat("hasNewOpenTagByIds{}_newOpen_{}{}{}", hallId, index, slotId,
                      _developSystem->getPlayer()->getRid());
}

std::string HeritageSystem::getGroupSeenKey(Id hallId, Id slotId, Id groupId) const {
  return StringFormat("{}{}{}{}", _developSystem->getPlayer()->getRid(), hallId, slotId, groupId);
}

auto HeritageSystem::tellSuccess(Callback<void(const Value&)> callFunc, EventType event, Value eventData) {
  return onSuccess([=, this](const Value& data) {
    callFunc(data);
    dispatch(Event(event, eventData));
  });
}

void HeritageSystem::requestUnLockHeritage(Id heritageId, Done callFunc) {
  _service->requestUnLockHeritage(nameHall(heritageId), true,
                                  tellSuccess(withoutData(callFunc), EVT_HERITAGEUNLOCKGROUP_SUCC));
}

void HeritageSystem::requestUnLockHeritageHero(Id heritageId, Id groupId, Id slotId, Id heroId, Done callFunc) {
  const Value params = nameForm(heritageId, groupId, slotId, heroId);
  _developSystem->savePlayerCombat();
  _service->requestUnLockHeritageHero(
      params, true, tellSuccess(withoutData(callFunc), EVT_HERITAGEUNLOCKSLOT_SUCC, Value::map({{"info", params}})));
}

void HeritageSystem::requestChangeHeritageHero(Id heritageId, Id groupId, Id slotId, Id heroId, Done callFunc) {
  const Value params = nameForm(heritageId, groupId, slotId, heroId);
  _developSystem->savePlayerCombat();
  _service->requestChangeHeritageHero(
      params, true, tellSuccess(withoutData(callFunc), EVT_HERITAGECHANGESLOT_SUCC, Value::map({{"info", params}})));
}

void HeritageSystem::requestUnLockHeritageSkill(Id heritageId, Done callFunc) {
  _developSystem->savePlayerCombat();
  _service->requestUnLockHeritageSkill(nameHall(heritageId), true,
                                       tellSuccess(withoutData(callFunc), EVT_HERITAGEUNLOCKSKILL_SUCC));
}

void HeritageSystem::requestUpHeritageSkill(Id heritageId, Done callFunc, Done onRefusal) {
  _developSystem->savePlayerCombat();
  const ResponseCallback tell = tellSuccess(withoutData(callFunc), EVT_HERITAGEUPSKILL_SUCC);
  _service->requestUpHeritageSkill(nameHall(heritageId), true, [tell, onRefusal](const Response& response) {
    if (response.isSuccess())
      tell(response);
    else
      onRefusal();
  });
}

void HeritageSystem::requestGetHeritageTask(Callback<void(const Value&)> callFunc) {
  _service->requestGetHeritageTask(Value::map(), true, tellSuccess(callFunc, EVT_GETHERITAGETASK_SUCC));
}

void HeritageSystem::requestGetHeritageMaxTask(Callback<void(const Value&)> callFunc) {
  _service->requestGetHeritageMaxTask(Value::map(), true, tellSuccess(callFunc, EVT_GETHERITAGEMAXTASK_SUCC));
}
