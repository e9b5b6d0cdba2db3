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
class DevelopService;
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

// Features whose red points wait until the player has looked at them.
namespace GameGlanceType {
inline constexpr std::string_view kArenaChallenge = "ArenaChallenge", kEquipStage = "EquipStage",
                                  kHeroRefine = "HeroRefine", kTeamBattle = "TeamBattle";
}
namespace GamePerDayType {
inline constexpr std::string_view kSupply = "Supply";
}

// Which toast tells that a team was saved.
enum class TeamSaving { kByHand, kOnLeaving, kSilently };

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

  Player* getPlayer() const { return _player.get(); }
  ArtifactSystem* getArtifactSystem() const;
  BagSystem* getBagSystem() const;
  HeroSystem* getHeroSystem() const;
  SkillSystem* getSkillSystem() const;
  CollectionSystem* getCollectionSystem() const;
  CombatSystem* getCombatSystem() const;
  EnergySystem* getEnergySystem() const;
  ConsumeSystem* getConsumeSystem() const;
  EquipSystem* getEquipSystem() const;
  HeroSkinBag* getSkinSystem() const;
  HeroPotentialSystem* getHeroPotentialSystem() const;
  RebornSystem* getRebornSystem() const;
  HeritageSystem* getHeritageSystem() const;
  TeamBook* getTeamBook() const;

  // All of the player's data, or what changed: {`player`}.
  void syncPlayer(const Value& data);
  void syncDeleteData(const Value& deleted);
  void syncLogin(std::string_view part, const Value& data) override;
  void syncDiff(std::string_view part, const Value& data) override;
  void syncDel(std::string_view, const Value& data) override { syncDeleteData(data); }
  void doReset(std::string_view resetId, const Value& value, const Value& data) override;

  // Saves team data, {`waves`, `sub`}; or has the server fill the team with the strongest. Both tell by TeamEvents.h.
  void requestEmbattle(std::string_view teamType, const Value& team, TeamSaving saving = TeamSaving::kByHand,
                       Callback<void()> done = {});
  void requestAutoEmbattle(std::string_view teamType, Callback<void()> done = {});
  // A place or seat is free, and a hero who could take it stands outside.
  bool isCanEmbattle(std::string_view teamType) const;
  // Of the teams' card: that holds for the main team.
  bool hasRedPoint() override;

  // Shows in the middle of the view how a combat value changed, in place of the last such display; gives its node.
  Node* runCombatChangeAction(int64_t newCombat, int64_t oldCombat, Node* view);
  static void removeCombatChange(Node* view);
  // For answers that raise many heroes: keep the best heroes' combat first, and have its change shown afterwards.
  void saveTopHerosCombat();
  void savePlayerCombat() { saveTopHerosCombat(); }
  Node* checkTopHerosCombatChange(Node* view);

  void markGameGlanceByTag(std::string_view tag);
  bool getGameGlanceByTag(std::string_view tag) const;
  // True from the second call of a game day on.
  bool getDateGlanceByTag(std::string_view tag);

  // Nothing when no level-up waits to be shown. Showing it uses it up.
  const std::optional<LevelupBackup>& getLevelupBackup() const { return _levelupBackup; }
  void popupPlayerLevelup(PopupDelegate delegate = {});
  // "You received", and then the photos and the level-up that they brought.
  void showRewards(const Value& rewards);

 protected:
  void userInject() override;

 private:
  void backupLevelupData(const Value& newLevel);
  void onTeamSaved(const std::string& teamType, const Value& data, std::string_view toastKey);

  Inject<DevelopService> _service{this};
  Inject<BagSystem> _bagSystem{this};
  Inject<SystemKeeper> _systemKeeper{this};
  Ref<Player> _player;
  std::optional<LevelupBackup> _levelupBackup;
  std::optional<int64_t> _topHeroesCombat;
  Ref<CombatChangeWidget> _combatChange;
};
