#pragma once

#include <memory>

#include "qel/gameplay/heroes/hero/model/HeroList.h"
#include "qel/gameplay/heroes/hero/model/HeroSkinBag.h"
#include "qel/gameplay/heroes/team/model/TeamBook.h"
#include "qel/gameplay/player/bag/model/Bag.h"
#include "qel/gameplay/player/develop/model/BasePlayer.h"

class ArtifactList;
class EffectManager;
class EquipBag;
class PlayerCollection;
class Strength;

class Club;
class HeritageHallList;
class SchoolImprint;
class SchoolLeague;

// The player with what he owns.
class Player : public BasePlayer {
 public:
  Player();
  ~Player() override;

  // Heroes, skins and teams, and whatever else the sources of strength read: at the login, what changed, what was
  // deleted. Each takes the `player` of the server's data.
  void resetDevelopment();
  void synchronizeDevelopment(const Value& player);
  void deleteDevelopment(const Value& player);
  void synchronizeHero(std::string_view heroId, const Value& data);
  // All that he has under a key which a source of strength reads, with the last change in it.
  const Value& getDevelopment(std::string_view key) const { return _strengthData[key]; }
  // Combo effect to 2 for those that he has achieved before.
  const Value& getCombo() const { return getDevelopment("develop")["combo"]; }

  Bag* getBag() const { return _bag.get(); }
  EquipBag* getEquipBag() const { return _equipBag.get(); }
  PlayerCollection* getCollection() const { return _collection.get(); }
  HeroList* getHeroList() { return &_heroList; }
  HeroSkinBag* getSkinBag() { return &_skinBag; }
  TeamBook* getTeamBook() { return &_teamBook; }
  ArtifactList* getArtifactList() const { return _artifactList.get(); }
  Club* getClub() const { return _club.get(); }
  SchoolImprint* getSchoolImprint() const { return _schoolImprint.get(); }
  HeritageHallList* getHeritageHallList() const { return _heritageHallList.get(); }
  SchoolLeague* getSchoolLeague() const { return _schoolLeague.get(); }

  // A change only marks it; it is made anew when next asked for. So don't keep these.
  const Strength& getStrength() const;
  const EffectManager& getEffectManager() const;
  void clearAttrFlag();
  // While the function runs he also has the effects of these skills.
  void withSkillEffects(const std::vector<std::string>& skillIds, const Callback<void()>& function);

 private:
  Ref<Bag> _bag = make<Bag>();
  HeroList _heroList{this};
  std::unique_ptr<PlayerCollection> _collection;
  HeroSkinBag _skinBag;
  TeamBook _teamBook{this};
  Ref<Club> _club;
  Ref<ArtifactList> _artifactList;
  std::unique_ptr<SchoolImprint> _schoolImprint;
  std::unique_ptr<HeritageHallList> _heritageHallList;
  std::unique_ptr<SchoolLeague> _schoolLeague;
  Ref<EquipBag> _equipBag;

  // The parts of the server's record that strength is reckoned from.
  Value _strengthData;
  std::vector<std::string> _passingSkillIds;
  mutable std::unique_ptr<Strength> _strength;
};
