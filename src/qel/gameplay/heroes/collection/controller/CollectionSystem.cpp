/*
 * Carries out what the player does in the album and passes the results on as events. Synced data
 * goes into `PlayerCollection`, from which the inherited queries read. Requests go to the service,
 * and most of them dispatch an event once the server has agreed. Entering asks for the hero
 * stories first and opens the view when the answer comes. Birthdays run through a chain:
 * `checkBirthStory` finds the heroes, `playBirthdayStory` plays their stories, the end of these
 * requests the gift, and the gift's event opens the reward popup.
 */
#include "qel/gameplay/heroes/collection/controller/CollectionSystem.h"

#include <algorithm>

#include "engine/files/UserDefaults.h"
#include "engine/nodes/Image.h"
#include "foundation/TimeUtil.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/text/Phrases.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/FitView.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/heroes/collection/CollectionEvents.h"
#include "qel/gameplay/heroes/collection/service/CollectionService.h"
#include "qel/gameplay/heroes/hero/controller/HeroArt.h"
#include "qel/gameplay/heroes/hero/controller/HeroCombatRise.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/rules/collection/CollectRules.h"
#include "qel/utils/links/UrlEntryManage.h"
#include "qel/utils/toast/ToastEvent.h"
#include "story/StoryDirector.h"
#include "story/boxes/StoryTexts.h"

namespace {

Value listIds(const std::vector<std::string>& ids) {
  Value list = Value::list();
  for (const std::string& id : ids) list.add(id);
  return list;
}

}  // namespace

void CollectionSystem::userInject() {
  mapEventListener(EVT_COLLECT_BIRTHDAYGIFT_SUCC, &CollectionSystem::showBirthdayGift);
  // Entering "CollectionMainView" through `UrlEntryManage` has to pass `tryEnter` as well, so the
  // lock and the story request can't be skipped on that way.
  UrlEntryManage::setTryEnter("CollectionMainView",
                              whileAlive([this](URLContext&, const Value& data, const Callback<void(Value)>& gotoView) {
                                tryEnter(data, gotoView);
                              }));
}

void CollectionSystem::syncDiff(std::string_view, const Value&) {
  // The arguments aren't used: whatever part has changed, the model is given the player's current
  // "collection" data.
  getCollection()->synchronize(_developSystem->getPlayer()->getDevelopment("collection"));
}

void CollectionSystem::doReset(std::string_view, const Value&, const Value&) {
  if (_systemKeeper->isUnlock("Collect_System")) requestRefreshBirthday();
}

// The result says whether the system is unlocked, not whether the view is open, since that happens
// later, when the stories have been answered. A locked system shows its tip instead.
bool CollectionSystem::tryEnter(const Value& data, const Callback<void(Value)>& gotoView) {
  const SystemKeeper::Unlock unlock = _systemKeeper->isUnlock("Collect_System");
  if (unlock)
    tryEnterCollection(data, gotoView);
  else
    dispatch(ShowTipEvent(unlock.tip));
  return unlock.isUnlocked;
}

void CollectionSystem::tryEnterCollection(const Value& data, Callback<void(Value)> open) {
  // `data` and `open` are captured by value, because the answer comes after this function has
  // returned. A caller that gives `open` decides how the view is shown; otherwise it is pushed
  // here.
  requestHeroStory([this, data, open] {
    if (open) return open(data);
    dispatch(ViewEvent(EVT_PUSH_VIEW, "CollectionMainView", {}, data));
  });
}

// ---- Stories

bool CollectionSystem::checkBirthStoryByHeroId(std::string_view heroId) const {
  const CollectHero* record = getHeroRecord(heroId);
  // The day is taken from the server's clock, so the date set on the device has no effect on
  // birthdays.
  const DateTime today = TimeUtil::remoteDate(static_cast<int64_t>(GameServerAgent::remoteTimestamp()));
  return record && record->isBirthUnlock() &&
         CollectRules::isBirthday(today, record->getBirthdayMonth(), record->getBirthdayDay()) &&
         record->getBirthGiftStatus() == CollectLockType::kCanUnlock;
}

std::vector<std::string> CollectionSystem::checkBirthStory() const {
  std::vector<std::string> heroIds;
  // Goes through `places` rather than `owned`, because a hero of two teams is in `owned` twice but
  // is a key here once. The ids therefore come out in the order of the map, not of the teams.
  for (const auto& [id, place] : getCollectHeroConfigIds().places)
    if (checkBirthStoryByHeroId(id)) heroIds.push_back(id);
  return heroIds;
}

void CollectionSystem::playBirthdayStory(const std::vector<std::string>& heroIds) {
  if (heroIds.empty()) return;
  std::vector<PicturedStories> stories;
  for (const std::string& heroId : heroIds) {
    const CollectHero* record = getHeroRecord(heroId);
    const std::string name = record ? record->getBirthdayStory() : "";
    // A hero without a birthday story is left out of the playing, but stays in `heroIds` and so is
    // still part of the gift request below.
    if (name.empty()) continue;
    stories.push_back({name, {}});
    for (const CollectStory& story : record->getStories())
      if (story.config["Story"] == name) stories.back().picture = story.config["Picture"];
  }
  playStories(stories, [this, heroIds] { requestBirthdayGift(heroIds); });
}

// Plays the groups as one sequence, over a backdrop that changes with the running story. The names
// go into a flat list, and `pictures` maps a name to its group's picture, so if two groups share a
// name, the later picture counts for both.
void CollectionSystem::playStories(const std::vector<PicturedStories>& stories, Callback<void()> onEnd) {
  constexpr int kOverTheScreen = 10'000;
  Value names = Value::list(), pictures = Value::map();
  for (const PicturedStories& group : stories) {
    // Held in a variable so that the list outlives the loop over its items.
    const Value each = story::toLines(group.names);
    for (const Value& name : each.items()) {
      names.add(name);
      pictures.set(name.text(), group.picture);
    }
  }
  const auto backdrop = make<Image>();
  // Without a top view the stories still play, just with no backdrop behind them.
  if (Node* screen = getInjector()->getInstance<BaseSceneMediator>("activeScene")->getTopView()) {
    backdrop->setName("story_backdrop");
    backdrop->setTouchEnabled(true);
    screen->addChild(backdrop, kOverTheScreen);
    // `cover` is a plain pointer on purpose: the function is scheduled on the backdrop itself, and
    // a counted reference in it would make the backdrop hold on to itself.
    const auto showPicture = [this, pictures, cover = backdrop.get()](float) {
      const story::StoryAgent& agent = _storyDirector->getStoryAgent();
      // A story that is stopped doesn't call its end function, so the picture is taken away here.
      if (!agent.isRunning()) return cover->removeFromParent();
      const std::string_view picture = pictures[agent.getStoryName()].text();
      // A story without a picture keeps the one before it, and a picture that is already shown
      // isn't set again.
      if (picture.empty() || picture == cover->getPictureName()) return;
      cover->setPicture(picture);
      // Comes after the picture is set, since a new picture may differ in size from the last.
      keepCovering(*cover);
    };
    // A run that finds no story running removes the backdrop, so `play` must follow in this same
    // call.
    backdrop->schedule(whileAlive(showPicture));
  }
  // Reached when the stories end by themselves. If they are stopped, `onEnd` isn't called, so
  // after a stopped birthday story no gift is requested.
  _storyDirector->getStoryAgent().play(names, whileAlive([backdrop, onEnd](auto&&...) {
                                         backdrop->removeFromParent();
                                         onEnd();
                                       }));
}

// Puts the player's id before the given one, so that players who share a device have their own
// flags. For "77" and "a1" the key is "77a1".
std::string CollectionSystem::makeFlagKey(std::string_view id) const {
  return _developSystem->getPlayer()->getRid() + std::string(id);
}

bool CollectionSystem::getPlayedUnlockAnim(std::string_view id) const { return UserDefaults::getFlag(makeFlagKey(id)); }
void CollectionSystem::setPlayedUnlockAnim(std::string_view id) { UserDefaults::setFlag(makeFlagKey(id), true); }

// ---- Requests

void CollectionSystem::tellRewards(EventType type, const Value& data) const {
  dispatch(Event(type, Value::map({{"response", data["rewards"]}})));
}

void CollectionSystem::requestHeroesRank() {
  getService()->requestHeroesRank(Value::map(), true, onSuccess([this](const Value& data) {
                                    // The ranks are stored before the event goes out, so that
                                    // listeners already read the new ones.
                                    _heroLookups->getHeroList()->syncHeroRank(data["heroesRank"]);
                                    dispatch(Event(EVT_COLLECT_RANK_SUCC));
                                  }));
}

void CollectionSystem::requestCollectReward(std::string_view teamId, int cellIndex) {
  const auto tell = [this, cellIndex](const Value& data) {
    // The server isn't told `cellIndex`. It travels through the event, so that the view knows
    // which cell to update.
    dispatch(Event(EVT_COLLECT_GETTEAMREWARD_SUCC, Value::map({{"response", data}, {"cellIndex", cellIndex}})));
  };
  getService()->requestCollectReward(Value::map({{"teamId", teamId}}), true, onSuccess(tell));
}

void CollectionSystem::requestHeroStory(Callback<void()> callback) {
  // Uses `whileAlive` and not `onSuccess`, so the callback also runs after a failed answer and the
  // album opens even then. The callback must not be empty.
  getService()->requestHeroStory(Value::map(), true, whileAlive([callback](const Response&) { callback(); }));
}

void CollectionSystem::requestStoryReward(std::string_view heroId, std::string_view storyId) {
  const auto tell = [this](const Value& data) { tellRewards(EVT_COLLECT_STORYUNLOCK_SUCC, data); };
  getService()->requestStoryReward(Value::map({{"heroId", heroId}, {"storyId", storyId}}), true, onSuccess(tell));
}

// The server gets only the hero's id; `addExp` is the caller's own number, handed back in the
// event. `onFailure` is called without a test, so it must be set.
void CollectionSystem::requestUnlockFile(std::string_view heroId, int addExp, Callback<void()> onFailure) {
  const auto onAnswer = [this, addExp, onFailure](const Response& response) {
    if (!response.isSuccess()) return onFailure();
    dispatch(Event(EVT_COLLECT_ACTIVEFILE_SUCC, Value::map({{"addExp", addExp}})));
  };
  getService()->requestUnlockFile(Value::map({{"heroId", heroId}}), true, whileAlive(onAnswer));
}

void CollectionSystem::requestRefreshFile(const Value& data, Callback<void()> onFailure) {
  const auto onAnswer = [this, data, onFailure](const Response& response) {
    if (!response.isSuccess()) return onFailure();
    // Passes on all that the caller gave, not just the `heroId` that was sent, so further fields
    // in `data` reach the listeners unchanged.
    dispatch(Event(EVT_COLLECT_UPDATEFILE_SUCC, data));
  };
  getService()->requestRefreshFile(Value::map({{"heroId", data["heroId"]}}), true, whileAlive(onAnswer));
}

void CollectionSystem::requestUnlockMemory(std::string_view memoryId) {
  getService()->requestUnlockMemory(Value::map({{"memoryId", memoryId}}), true, {});
}

void CollectionSystem::requestUnlockFavor(std::string_view heroId, std::string_view favorId) {
  // Has to come before the request: the answer can change the hero's combat, and the value to
  // compare with would be lost.
  _combatRise->saveHeroCombat(heroId);
  const Value params = Value::map({{"heroId", heroId}, {"favorId", favorId}});
  const auto tell = [this, params] { dispatch(Event(EVT_COLLECT_UNLOCKFAVOR_SUCC, Value::map({{"info", params}}))); };
  getService()->requestUnlockFavor(params, true, onSuccess(tell));
}

void CollectionSystem::requestUnlockSecret(std::string_view heroId, const std::vector<std::string>& secretIds) {
  // The request names only the hero, so the event tells the ids that the caller found ready
  // beforehand. They are copied now, as the caller's list may be gone when the answer comes.
  const auto tell = [this, ids = listIds(secretIds)] {
    dispatch(Event(EVT_COLLECT_SECRETUNLOCK_SUCC, Value::map({{"oldIdList", ids}})));
  };
  getService()->requestUnlockSecret(Value::map({{"heroId", heroId}}), false, onSuccess(tell));
}

void CollectionSystem::requestUnlockSecretReward(std::string_view heroId, std::string_view secretId,
                                                 Callback<void()> onFailure) {
  const auto onAnswer = [this, onFailure](const Response& response) {
    if (!response.isSuccess()) return onFailure();
    tellRewards(EVT_COLLECT_SECRETREWARD_SUCC, response.data);
  };
  getService()->requestUnlockSecretReward(Value::map({{"heroId", heroId}, {"secretId", secretId}}), true,
                                          whileAlive(onAnswer));
}

void CollectionSystem::requestBirthdayGift(const std::vector<std::string>& heroIds) {
  // One list serves both the request and the event, so the popup's wishes name the same heroes for
  // whom the gift was asked.
  const Value ids = listIds(heroIds);
  const auto tell = [this, ids](const Value& data) {
    dispatch(Event(EVT_COLLECT_BIRTHDAYGIFT_SUCC, Value::map({{"response", data["rewards"]}, {"heroIds", ids}})));
  };
  getService()->requestBirthdayGift(Value::map({{"heroIds", ids}}), true, onSuccess(tell));
}

// Opens a single popup for all the heroes, with their wishes joined into one text above the shared
// rewards.
void CollectionSystem::showBirthdayGift(const Event& event) {
  std::string wishes;
  for (const Value& id : event.getData()["heroIds"].items())
    wishes =
        Phrases::join(wishes, Strings::get("Collection_Birthday", {{"name", HeroArt::getHeroName(id.text()).name}}));
  dispatch(PopupEvent("getRewardView", Value::map({{"rewards", event.getData()["response"]}, {"tips", wishes}})));
}

void CollectionSystem::requestRefreshBirthday() { getService()->requestRefreshBirthday(Value::map(), true, {}); }
