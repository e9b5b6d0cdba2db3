#pragma once

#include <optional>

#include "vosk/Actor.h"
#include "vosk/PopupDelegate.h"

class ArtifactSystem;
class BagSystem;
class CollectionSystem;
class CombatChangeWidget;
class CombatSystem;
class ConsumeSystem;
class EnergySystem;
class EquipSystem;
class HeritageSystem;
class HeroPotentialSystem;
class HeroSkinBag;
class HeroSystem;
class Node;
class Player;
class RebornSystem;
class SkillSystem;
class SystemKeeper;
class TeamBook;

// How it was before the player rose to another level, for the popup that tells it.
struct LevelupBackup {
  int level = 0;
  int64_t power = 0, recoveryPowerLimit = 0;
};

// Owns the player, and knows the Systems that develop what he has.
class DevelopSystem : public Actor {
 public:
  DevelopSystem();
  ~DevelopSystem() override;

  Player* getPlayer() const;
  // Whoever asks for one of these includes its class.
  const Inject<ArtifactSystem>& getArtifactSystem() const { return _artifactSystem; }
  const Inject<BagSystem>& getBagSystem() const { return _bagSystem; }
  const Inject<HeroSystem>& getHeroSystem() const { return _heroSystem; }
  const Inject<SkillSystem>& getSkillSystem() const { return _skillSystem; }
  const Inject<CollectionSystem>& getCollectionSystem() const { return _collectionSystem; }
  const Inject<CombatSystem>& getCombatSystem() const { return _combatSystem; }
  const Inject<EnergySystem>& getEnergySystem() const { return _energySystem; }
  const Inject<ConsumeSystem>& getConsumeSystem() const { return _consumeSystem; }
  const Inject<EquipSystem>& getEquipSystem() const { return _equipSystem; }
  const Inject<HeroPotentialSystem>& getHeroPotentialSystem() const { return _heroPotentialSystem; }
  const Inject<RebornSystem>& getRebornSystem() const { return _rebornSystem; }
  const Inject<HeritageSystem>& getHeritageSystem() const { return _heritageSystem; }
  const Inject<HeroSkinBag>& getSkinSystem() const;
  const Inject<TeamBook>& getTeamBook() const;

  // All of the player's data, or what changed: {`player`}.
  void syncPlayer(const Value& data);
  void syncDeleteData(const Value& deleted);
  void syncLogin(std::string_view part, const Value& data) override;
  void syncDiff(std::string_view part, const Value& data) override;
  void syncDel(std::string_view, const Value& data) override { syncDeleteData(data); }

  // Shows in the middle of the view how a combat value changed, in place of the last such display; gives its node.
  Node* runCombatChangeAction(int64_t newCombat, int64_t oldCombat, Node* view);
  static void removeCombatChange(Node* view);
  // For answers that raise many heroes: keep the best heroes' combat first, and have its change shown afterwards.
  void saveTopHerosCombat();
  void savePlayerCombat() { saveTopHerosCombat(); }
  Node* checkTopHerosCombatChange(Node* view);

  // Nothing when no level-up waits to be shown. Showing it uses it up.
  const std::optional<LevelupBackup>& getLevelupBackup() const { return _levelupBackup; }
  void popupPlayerLevelup(PopupDelegate delegate = {});
  // "You received", then what others have to show of it, and the level-up that it brought.
  void showRewards(const Value& rewards);
  // The step calls back when its popups are closed.
  void showAfterRewards(Callback<void(Callback<void()> done)> step) { _afterRewards = std::move(step); }

 protected:
  void userInject() override;

 private:
  void backupLevelupData(const Value& newLevel);

  Inject<ArtifactSystem> _artifactSystem{this};
  Inject<BagSystem> _bagSystem{this};
  Inject<CollectionSystem> _collectionSystem{this};
  Inject<CombatSystem> _combatSystem{this};
  Inject<ConsumeSystem> _consumeSystem{this};
  Inject<EnergySystem> _energySystem{this};
  Inject<EquipSystem> _equipSystem{this};
  Inject<HeritageSystem> _heritageSystem{this};
  Inject<HeroPotentialSystem> _heroPotentialSystem{this};
  Inject<HeroSystem> _heroSystem{this};
  Inject<RebornSystem> _rebornSystem{this};
  Inject<SkillSystem> _skillSystem{this};
  Inject<SystemKeeper> _systemKeeper{this};
  // Filled first, since it stands last: the Systems above ask for him while they are made.
  Inject<Player> _player{this};
  Callback<void(Callback<void()>)> _afterRewards;
  std::optional<LevelupBackup> _levelupBackup;
  std::optional<int64_t> _topHeroesCombat;
  Ref<CombatChangeWidget> _combatChange;
};
