#include "qel/gameplay/contests/arena/view/ArenaVersusMediator.h"

#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/icons/IconWidget.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/contests/arena/controller/ArenaEmbattle.h"
#include "qel/gameplay/heroes/hero/team/TeamEvents.h"
#include "qel/gameplay/player/playerInfo/model/PlayerInfoRecords.h"
#include "qel/rules/heroes/TeamRules.h"
#include "qel/utils/ShortNumber.h"

namespace {

constexpr size_t kHeadsInRow = 3;

// Returns the team at that index, or the first team if there is none.
const Value& pickTeam(const Value& teams, size_t index) { return teams[index < teams.size() ? index : 0]; }

Value describeRivalHero(const std::string& id, const PlayerInfoHero& hero) {
  return Value::map({{"id", id}, {"level", hero.getLevel()}, {"star", hero.getStar()}, {"quality", hero.getQuality()}});
}

}  // namespace

void ArenaVersusMediator::setupUIViewHierarchy(const Value& data) {
  ArenaScreen::setupUIViewHierarchy(data);
  _data = data;
  bindWidget<TopInfoWidget>("topinfo_node",
                            {.title = Strings::get("Arena_Season2"), .onBack = [this] { closeOnce(); }});
  bindWidget<TwoLevelViceButton>("btn_edit", {.text = Strings::get("Arena_Edit"), .onClick = [this] {
                                                _embattle->tryEnterEmbattle(ArenaTeamType::kAttack);
                                              }});
  bindWidget<TwoLevelMainButton>("btn_fight", {.text = Strings::get("Arena_Fight"), .onClick = [this] {
                                                 if (_data["battleFunc"]) _data["battleFunc"].asFunction()({});
                                               }});
  const Value& rival = data["record"];
  for (size_t index = 0; index < ArenaTeamCapacity; ++index) {
    Node* row = child("row" + std::to_string(index + 1));
    row->setText("own.name", ArenaEmbattle::getTripleTeamName(index + 1));
    row->setText("rival.name", rival["nickname"].asText());
    const Value& team = pickTeam(rival["teams"], index);
    showTeam(row->child("rival"), team, team["combat"].asInt(),
             [&](const std::string& id) { return describeRivalHero(id, PlayerInfoHero(rival["heroes"][id])); });
    ui::onTap(*this, row->child("own"), [=, this] { onClickTeam(index); });
  }
  mapEventListener(EVT_TEAMCHANGE_SUCC, &ArenaVersusMediator::showRows);
  showRows();
}

void ArenaVersusMediator::showRows() {
  for (size_t index = 0; index < ArenaTeamCapacity; ++index) {
    Node* own = child("row" + std::to_string(index + 1) + ".own");
    const Value& team = pickTeam(_arenaSystem->getArena().getTeams(ArenaTeamType::kAttack), index);
    showTeam(own, team, _embattle->getTeamCombat(team),
             [this](const std::string& id) { return _embattle->describeHero(id); });
    own->child("txt_nobody")->setVisible(own->child("heroes")->getChildren().empty());
    own->child("chosen")->setVisible(_chosen == index);
  }
}

void ArenaVersusMediator::showTeam(Node* side, const Value& team, int64_t combat,
                                   const Callback<Value(const std::string&)>& describe) {
  side->setText("combat", Strings::get("Arena_Combat", {{"combat", FormatNumberToKMB(combat)}}));
  Node* place = side->child("heroes");
  place->removeAllChildren();
  float x = 0;
  for (const TeamRules::Member& member : TeamRules::getMembers(team)) {
    if (place->getChildren().size() == kHeadsInRow) break;
    const Ref<IconWidget> icon = IconFactory::createTeamHeroIcon(describe(member.heroId));
    icon->setScale(0.8f);
    icon->setPosition(std::exchange(x, x + 96), 0);
    place->addChild(icon);
  }
}

void ArenaVersusMediator::onClickTeam(size_t index) {
  Value teams = _arenaSystem->getArena().getTeams(ArenaTeamType::kAttack);
  if (index >= teams.size()) return;
  const auto first = std::exchange(_chosen, _chosen ? std::nullopt : std::optional(index));
  showRows();
  if (!first || first == index) return;
  const Value moved = teams[index], other = teams[*first];
  teams.edit(index) = other;
  teams.edit(*first) = moved;
  _embattle->requestEmbattleAll(teams, ArenaTeamType::kAttack);
}
