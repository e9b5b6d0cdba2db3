#pragma once

#include <optional>

#include "qel/gameplay/heroes/team/view/EmbattleMediator.h"
#include "qel/gameplay/player/playerInfo/model/PlayerShowInfo.h"

class PeakBattleSystem;

// The player's board against the matched rival's, after both players have been presented. Its entry data are those of
// `tryEnterTeamView`. What the player changes by hand reaches the server with the fight only, so leaving the screen
// drops it. A team that the server puts together (`fill`) is saved at once.
class PeakBattleTeamMediator : public EmbattleMediator {
 public:
  void onRegister() override;
  void enterWithData(const Value& data) override;

 protected:
  void save(SaveReason, Callback<void()> done) override { done(); }
  void fight() override;
  void fill() override;
  void onLineUpChanged() override;
  int64_t measureCombat() const override { return _totalCombat.value_or(0); }

 private:
  struct SideInfo {
    std::vector<std::string> sectTypes;
    double power = 0;
    int64_t combat = 0;
  };
  void showTeam(const Value& team);
  std::vector<EmbattleHero> sortHeroList() const;
  int64_t calcTeamCombat(const std::vector<std::string>& sectTypes);
  void refreshEnemyInfo();
  double calcEnemyPower() const;
  void refreshSideInfo(std::string_view side, TeamSchoolWidget* school, const SideInfo& info);
  void refreshTeamView(const Event& event) { showTeam(event.getData()["team"]); }
  void refreshMatchPanel();
  void fillMatchCard(Node* card, const Value& player);
  void showBoard(bool isShown);
  void onClickBack() override;

  Inject<PeakBattleSystem> _system{this};
  Value _data;
  Ref<PlayerShowPeakBattleInfo> _record;
  std::optional<int64_t> _totalCombat;
  TeamSchoolWidget *_ownSchool = nullptr, *_rivalSchool = nullptr;
};
