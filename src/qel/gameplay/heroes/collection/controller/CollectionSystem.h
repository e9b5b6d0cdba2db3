#pragma once

#include "qel/gameplay/heroes/collection/controller/CollectionQueries.h"

class HeroCombatRise;
namespace story {
class StoryDirector;
}

// Where the player gets to know his heroes. `CollectionQueries` answers questions; here are the way in, the stories and
// the requests. It keeps nothing: the records are the player's.
class CollectionSystem : public CollectionQueries {
 public:
  bool tryEnter(const Value& data, const Callback<void(Value)>& gotoView = {}) override;
  // The records are read from all that the player has.
  void syncDiff(std::string_view part, const Value& changed) override;
  void syncDel(std::string_view part, const Value& deleted) override { syncDiff(part, deleted); }
  void doReset(std::string_view resetId, const Value& value, const Value& data) override;
  // Asks for the heroes' stories first, and opens whatever the answer is.
  void tryEnterCollection(const Value& data = {}, Callback<void(Value)> open = {});

  // It is his birthday by the server's calendar, the player knows of it, and the gift still waits.
  bool checkBirthStoryByHeroId(std::string_view heroId) const;
  // All of whom that holds, by id.
  std::vector<std::string> checkBirthStory() const;
  // Their stories as one play, then one request for all gifts.
  void playBirthdayStory(const std::vector<std::string>& heroIds);
  // Each one's picture covers the screen meanwhile, since most of the heroes' stories bring no backdrop.
  struct PicturedStories {
    // One or a list.
    Value names;
    Value picture;
  };
  void playStories(const std::vector<PicturedStories>& stories, Callback<void()> onEnd = {});

  // Whether this device has shown the player that food's opening.
  bool getPlayedUnlockAnim(std::string_view id) const;
  void setPlayedUnlockAnim(std::string_view id);

  // The requests check nothing; they tell of their success by the events of CollectionEvents.h.
  void requestHeroesRank();
  void requestCollectReward(std::string_view teamId, int cellIndex);
  // Calls back after a refusal too.
  void requestHeroStory(Callback<void()> callback = {});
  void requestStoryReward(std::string_view heroId, std::string_view storyId);
  void requestUnlockFile(std::string_view heroId, int addExp, Callback<void()> onFailure = {});
  // `data` holds `heroId`.
  void requestRefreshFile(const Value& data, Callback<void()> onFailure = {});
  void requestUnlockMemory(std::string_view memoryId);
  void requestUnlockFavor(std::string_view heroId, std::string_view favorId);
  // The only one that leaves the player free meanwhile.
  void requestUnlockSecret(std::string_view heroId, const std::vector<std::string>& secretIds);
  void requestUnlockSecretReward(std::string_view heroId, std::string_view secretId, Callback<void()> onFailure = {});
  void requestBirthdayGift(const std::vector<std::string>& heroIds);
  void requestRefreshBirthday();

 protected:
  void userInject() override;

 private:
  std::string makeFlagKey(std::string_view id) const;
  // Wherever he is by then.
  void showBirthdayGift(const Event& event);
  void tellRewards(EventType type, const Value& data) const;

  Inject<HeroCombatRise> _combatRise{this};
  Inject<story::StoryDirector> _storyDirector{this};
};
