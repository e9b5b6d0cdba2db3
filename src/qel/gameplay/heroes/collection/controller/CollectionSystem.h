#pragma once

#include "qel/gameplay/heroes/collection/controller/CollectionQueries.h"

class HeroCombatRise;
namespace story {
class StoryDirector;
}

// The collection, where the player gets to know the heroes. `CollectionQueries` answers questions; this class opens the
// screens, plays the stories and makes the requests. The records belong to the player (`PlayerCollection`).
class CollectionSystem : public CollectionQueries {
 public:
  bool tryEnter(const Value& data, const Callback<void(Value)>& gotoView = {}) override;
  // Reads all records anew, whatever part of them has changed.
  void syncDiff(std::string_view part, const Value& changed) override;
  void syncDel(std::string_view part, const Value& deleted) override { syncDiff(part, deleted); }
  void doReset(std::string_view resetId, const Value& value, const Value& data) override;
  // Asks the server for the heroes' stories, and then opens the album, even if that request has failed. If `open` is
  // given, it gets the data and opens the screen instead.
  void tryEnterCollection(const Value& data = {}, Callback<void(Value)> open = {});

  // True if today is the hero's birthday by the server's calendar, the player has opened the secret that tells the
  // birthday, and the gift isn't taken yet.
  bool checkBirthStoryByHeroId(std::string_view heroId) const;
  // Returns the ids of all heroes for whom `checkBirthStoryByHeroId` is true.
  std::vector<std::string> checkBirthStory() const;
  // Plays the heroes' birthday stories one after the other, and then asks for all their gifts at once.
  void playBirthdayStory(const std::vector<std::string>& heroIds);
  // Stories, and the picture that covers the screen while they play, since most heroes' stories have no backdrop.
  struct PicturedStories {
    // The name of a story, or a list of names.
    Value names;
    Value picture;
  };
  void playStories(const std::vector<PicturedStories>& stories, Callback<void()> onEnd = {});

  // Whether this device has shown the player the animation with which a food becomes available. `id` is the food's id
  // for one hero, as `FavorProgress::makeFavorId` makes it.
  bool getPlayedUnlockAnim(std::string_view id) const;
  void setPlayedUnlockAnim(std::string_view id);

  // The requests check nothing. Most of them dispatch an event of CollectionEvents.h after a success.
  void requestHeroesRank();
  void requestCollectReward(std::string_view teamId, int cellIndex);
  // Asks the server which stories are open. The callback is called even if the request fails.
  void requestHeroStory(Callback<void()> callback = {});
  void requestStoryReward(std::string_view heroId, std::string_view storyId);
  void requestUnlockFile(std::string_view heroId, int addExp, Callback<void()> onFailure = {});
  // `data` is {`heroId`, `addExp`: the points that the hero's file gains}. The event after a success has the same data.
  void requestRefreshFile(const Value& data, Callback<void()> onFailure = {});
  void requestUnlockMemory(std::string_view memoryId);
  void requestUnlockFavor(std::string_view heroId, std::string_view favorId);
  // Unlike the other requests, this one doesn't block the screen while it waits for the answer.
  void requestUnlockSecret(std::string_view heroId, const std::vector<std::string>& secretIds);
  void requestUnlockSecretReward(std::string_view heroId, std::string_view secretId, Callback<void()> onFailure = {});
  void requestBirthdayGift(const std::vector<std::string>& heroIds);
  void requestRefreshBirthday();

 protected:
  void userInject() override;

 private:
  std::string makeFlagKey(std::string_view id) const;
  // Shows the gifts over whatever screen the player has reached by then.
  void showBirthdayGift(const Event& event);
  void tellRewards(EventType type, const Value& data) const;

  Inject<HeroCombatRise> _combatRise{this};
  Inject<story::StoryDirector> _storyDirector{this};
};
