#pragma once

#include <memory>

#include "qel/gameplay/player/develop/model/BasePlayer.h"

class ArtifactList;
class Bag;
class Club;
class EffectManager;
class EquipBag;
class HeritageHallList;
class HeroList;
class HeroSkinBag;
class PlayerCollection;
class SchoolImprint;
class SchoolLeague;
class Strength;
class TeamBook;

// The player with what he owns. Each of his belongings is kept by its feature, which brings it and hears what the
// server says of it; who asks for one includes its class.
class Player : public BasePlayer {
 public:
  Player();
  ~Player() override;

  // Whatever the sources of strength read: at the login, what changed, what was deleted. Each takes the `player` of
  // the server's data.
  void resetDevelopment();
  void synchronizeDevelopment(const Value& player);
  void deleteDevelopment(const Value& player);
  // All that he has under a key which a source of strength reads, with the last change in it.
  const Value& getDevelopment(std::string_view key) const { return _strengthData[key]; }
  // Combo effect to 2 for those that he has achieved before.
  const Value& getCombo() const { return getDevelopment("develop")["combo"]; }

  const Inject<Bag>& getBag() const { return _bag; }
  const Inject<EquipBag>& getEquipBag() const { return _equipBag; }
  const Inject<PlayerCollection>& getCollection() const { return _collection; }
  const Inject<HeroList>& getHeroList() const { return _heroList; }
  const Inject<HeroSkinBag>& getSkinBag() const { return _skinBag; }
  const Inject<TeamBook>& getTeamBook() const { return _teamBook; }
  const Inject<ArtifactList>& getArtifactList() const { return _artifactList; }
  const Inject<Club>& getClub() const { return _club; }
  const Inject<SchoolImprint>& getSchoolImprint() const { return _schoolImprint; }
  const Inject<HeritageHallList>& getHeritageHallList() const { return _heritageHallList; }
  const Inject<SchoolLeague>& getSchoolLeague() const { return _schoolLeague; }

  // A change only marks it; it is made anew when next asked for. So don't keep these.
  const Strength& getStrength() const;
  const EffectManager& getEffectManager() const;
  void clearAttrFlag();
  // While the function runs he also has the effects of these skills.
  void withSkillEffects(const std::vector<std::string>& skillIds, const Callback<void()>& function);

 private:
  Inject<Bag> _bag{this};
  Inject<EquipBag> _equipBag{this};
  Inject<PlayerCollection> _collection{this};
  Inject<HeroList> _heroList{this};
  Inject<HeroSkinBag> _skinBag{this};
  Inject<TeamBook> _teamBook{this};
  Inject<ArtifactList> _artifactList{this};
  Inject<Club> _club{this};
  Inject<SchoolImprint> _schoolImprint{this};
  Inject<HeritageHallList> _heritageHallList{this};
  Inject<SchoolLeague> _schoolLeague{this};

  // The parts of the server's record that strength is reckoned from.
  Value _strengthData;
  std::vector<std::string> _passingSkillIds;
  mutable std::unique_ptr<Strength> _strength;
};
