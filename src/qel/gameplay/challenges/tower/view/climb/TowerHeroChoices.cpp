#include "qel/gameplay/challenges/tower/view/climb/TowerHeroChoices.h"

#include "engine/widgets/Layouts.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/rows/EmptyNote.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/challenges/tower/controller/TowerSystem.h"
#include "qel/gameplay/challenges/tower/view/climb/TowerParts.h"
#include "qel/gameplay/heroes/hero/model/Hero.h"

namespace {

constexpr size_t kHeroesInRow = 5;
constexpr float kHeroChoiceStep = 112;

}  // namespace

void TowerHeroChoice::offer(std::string_view title, const std::string& note, const std::vector<Hero*>& heroes) {
  bindFrame(Strings::get(title));
  setText("main.txt_note", note);
  for (Hero* hero : heroes) _heroes.emplace_back(hero);
  LuaTableView::placeOn(child("main.list"),
                        {.cellNumFunc = [this] { return (_heroes.size() + kHeroesInRow - 1) / kHeroesInRow; },
                         .cellTemplate = Ref<Node>(child("clone_row")),
                         .fillCell = [this](Node* row, int index) { fillRow(row, static_cast<size_t>(index)); }});
  if (heroes.empty()) showEmptyNote(child("main.list"), Strings::get("Tower_Buff_Nobody"));
}

void TowerHeroChoice::fillRow(Node* row, size_t index) {
  const Ref<Node> model = Layouts::load("asset/ui/tower/hero");
  row->removeAllChildren();
  for (size_t column = 0; column < kHeroesInRow && index * kHeroesInRow + column < _heroes.size(); ++column) {
    const Hero& hero = *_heroes[index * kHeroesInRow + column];
    const std::string heroId = hero.getId();
    const Ref<Node> cell = ui::copyOf(model.get(), heroId);
    cell->setPosition(kHeroChoiceStep * static_cast<float>(column) + 10, 4);
    row->addChild(cell);
    showTowerHero(cell.get(), hero, _towerSystem->getTowerModel()->getHealth(heroId));
    mark(cell.get(), heroId);
    ui::onTap(
        *this, cell.get(), [this, heroId] { choose(heroId); }, "Se_Click_Common_2");
  }
}

// ---- A place in the team

void TowerHeroMediator::enterWithData(const Value& data) {
  TowerHeroChoice::enterWithData(data);
  _position = std::to_string(data["position"].asInt(1));
  offer("Tower_Choose_Hero", Strings::get("Tower_Team_Rule"), _towerSystem->getHerosForTeam());
}

void TowerHeroMediator::mark(Node* cell, const std::string& heroId) {
  const std::optional<TowerHero> record = _towerSystem->getTowerModel()->getHeroById(heroId);
  cell->child("chosen")->setVisible(record && record->getIsInTeam() > 0);
}

void TowerHeroMediator::choose(const std::string& heroId) {
  if (_towerSystem->getTowerModel()->getHealth(heroId) <= 0)
    return ui::toast(*this, std::to_string(TowerRules::kHeroFallen));
  const Value before = _towerSystem->getLineUp();
  Value lineUp = before;
  for (const auto& [position, id] : before.entries())
    if (id == heroId) before.has(_position) ? void(lineUp.set(position, before[_position])) : lineUp.erase(position);
  if (lineUp.set(_position, heroId) != before) _towerSystem->requestEmBattle(lineUp, Value::map({{"heroId", heroId}}));
  close();
}

// ---- The own figure

void TowerAvatarMediator::enterWithData(const Value& data) {
  TowerHeroChoice::enterWithData(data);
  offer("Tower_Choose_Figure", Strings::get("Tower_Choose_FigureNote"), _towerSystem->getHerosForAvartar());
}

void TowerAvatarMediator::mark(Node* cell, const std::string& heroId) {
  for (const char* name : {"health", "fallen"}) cell->child(name)->setVisible(false);
  cell->child("icon")->setGray(false);
  cell->child("chosen")->setVisible(ConfigReader::getRecordById("HeroBase", heroId)["BattleModel"] ==
                                    _towerSystem->getAvatarModelId());
}

void TowerAvatarMediator::choose(const std::string& heroId) {
  _towerSystem->requestChangeTowerImg(heroId);
  close();
}

// ---- Healing

void TowerAddBuffMediator::enterWithData(const Value& data) {
  TowerHeroChoice::enterWithData(data);
  _buffData = data["buffData"];
  offer("Tower_Buff_Whom", data["descStr"].asText(), _towerSystem->getHerosForBuff(_buffData));
}

void TowerAddBuffMediator::choose(const std::string& heroId) {
  if (_towerSystem->getTowerModel()->getStar() < _buffData["config"]["Cost"].asInt())
    return ui::toast(*this, "Tower_Text62");
  _towerSystem->buyBuff(_buffData, heroId);
  close();
}
