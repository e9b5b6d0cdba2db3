// The newcomer's six strongest heroes get everything there is. The red points show where.
#include "qel/gameplay/heroes/equip/controller/EquipSystem.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/gameplay/heroes/hero/controller/HeroRedPoints.h"
#include "qel/rules/equip/EquipGrowth.h"
#include "tests/newcomer/Habit.h"
#include "tests/newcomer/Newcomer.h"

namespace {

constexpr size_t kTeamSize = 6;

HeroLookups& heroesOf(Newcomer& me) { return me.system<HeroLookups>(); }
HeroRedPoints& dotsOf(Newcomer& me) { return me.system<HeroRedPoints>(); }

std::vector<std::string> listBestHeroes(Newcomer& me) {
  std::vector<std::string> best = heroesOf(me).getEmbattleSortHeroList();
  best.resize(std::min(best.size(), kTeamSize));
  return best;
}

void chooseHero(Newcomer& me, const std::string& heroId) {
  me.goBackTo("StrengthenView");
  me.scrollTo("main.heroes", "main.heroes." + heroId);
  me.tap("main.heroes." + heroId);
}

void openHeroTab(Newcomer& me, const std::string& heroId, StrengthenViewType tab) {
  chooseHero(me, heroId);
  const std::string button = StringFormat("tabs.tab_{}", static_cast<int>(tab));
  me.scrollTo("main.tabs", button);
  me.tap(button);
}

bool canPay(Newcomer& me, const Raise& step) {
  const auto isHeld = [&](const Value& cost) { return me.count(cost["id"].text()) >= cost["amount"].asInt(); };
  return step.isAllowed() && std::ranges::all_of(step.costs.items(), isHeld);
}

void composeHeroes(Newcomer& me) {
  for (const std::string& id : heroesOf(me).getTotalHeroIds()) {
    if (!dotsOf(me).hasRedPointByCompare(id)) continue;
    chooseHero(me, id);
    me.act("comparebtn");
  }
}

// Raises the hero's level with drinks, the small ones first.
void raiseLevel(Newcomer& me, const std::string& id) {
  const auto lags = [&] { return heroesOf(me).getHeroById(id)->getLevel() < me.getLevel(); };
  int slot = 0;
  for (const Value& drink : HeroGrowth::getExpItemIds(StrengCostExpItemType::kNormal).items()) {
    ++slot;
    for (int holds = 0; holds < 10 && lags() && me.count(drink.text()) > 0; ++holds) {
      if (!me.find("level_tab") || holds == 0) openHeroTab(me, id, StrengthenViewType::kLevel);
      me.hold(StringFormat("items.item_{}", slot), 3);
      me.noteDeed();
    }
  }
}

void evolve(Newcomer& me, const std::string& id) {
  while (canPay(me, HeroGrowth::planEvolution(heroesOf(me).getStrength(), id))) {
    openHeroTab(me, id, StrengthenViewType::kEvolution);
    if (!me.act("step.button")) return;
  }
}

void addStar(Newcomer& me, const std::string& id) {
  if (!canPay(me, HeroGrowth::planStarUp(heroesOf(me).getStrength(), id))) return;
  openHeroTab(me, id, StrengthenViewType::kStar);
  me.tapIf("tab_star");
  // The first button on this tab opens the exchange of fragments.
  me.actOnLast("step.button");
}

void raiseSkills(Newcomer& me, const std::string& id) {
  if (!dotsOf(me).hasRedPointByUnlockSkill(id) && !dotsOf(me).hasRedPointByAllSkillsLevelUp(id)) return;
  openHeroTab(me, id, StrengthenViewType::kSkill);
  me.actOnAll("btn_unlock");
  me.act("btn_all");
}

void raiseHeroes(Newcomer& me) {
  composeHeroes(me);
  std::vector<std::string> team = listBestHeroes(me);
  std::ranges::reverse(team);
  const std::pair<const char*, void (*)(Newcomer&, const std::string&)> steps[] = {
      {"levels", raiseLevel}, {"qualities", evolve}, {"stars", addStar}, {"skills", raiseSkills}};
  for (const auto& [part, raise] : steps) {
    me.beginPart(part);
    for (const std::string& id : team) raise(me, id);
  }
}

// Breaks up spare equipment when the bag has hardly any room left. The draws would otherwise fill it in six weeks.
void emptyEquipmentBag(Newcomer& me) {
  constexpr int kWantedRoom = 50;
  if (std::ssize(me.system<EquipSystem>().getEquipBagMap()) + kWantedRoom < EquipGrowth::getBagSize()) return;
  me.tap("btn_bag");
  me.tap("pieces.btn_decompose");
  me.tap("main.btn_all_r");
  me.act("main.btn_decompose");
}

void equipHeroes(Newcomer& me) {
  for (const std::string& id : listBestHeroes(me)) {
    if (!dotsOf(me).hasRedPointByEquipList(id)) continue;
    openHeroTab(me, id, StrengthenViewType::kSoul);
    me.act("btn_best");
    me.act("btn_level_all");
  }
  emptyEquipmentBag(me);
}

// Lines up the teams of the main and the elite stage.
void lineUpTeams(Newcomer& me) {
  for (const char* tab : {"tabs.tab_1", "tabs.tab_2"}) {
    if (!me.tapIf(tab)) continue;
    me.tap("button_embattle");
    me.act("button_save");
  }
}

// ---- Pieces of equipment

// Opens a tab for the piece that the hero wears in this slot. Returns false if there is no such piece or tab.
bool openWorkshop(Newcomer& me, const std::string& heroId, size_t slot, std::string_view tab) {
  openHeroTab(me, heroId, StrengthenViewType::kSoul);
  return me.tapIf(StringFormat("slot_{}", slot)) && me.tapIf("piece.btn_raise") && me.tapIf(tab);
}

// Adds a star to the first piece that can get one. If there is none, raises the level of the first piece that can still
// get levels and stars.
void starEquipment(Newcomer& me) {
  const EquipSystem& equipment = me.system<EquipSystem>();
  const auto takeFirst = [&](std::string_view tab, const Callback<bool(const EquipItem&)>& isWanted) {
    for (const std::string& hero : listBestHeroes(me))
      for (int slot = 1; slot <= 4; ++slot) {
        const EquipItem* piece = equipment.getEquipListOj(hero).getEquipByType(slot);
        if (piece && isWanted(*piece)) return openWorkshop(me, hero, static_cast<size_t>(slot), tab);
      }
    return false;
  };
  if (takeFirst("tab_star", [&](const EquipItem& piece) { return equipment.hasSingleEquipCanUpStar(piece.getUid()); }))
    me.act("btn_up");
  else if (takeFirst("tab_level",
                     [](const EquipItem& piece) { return !piece.isMaxStar() && !piece.isMaxLevelByStar(); }))
    me.hold("btn_up", 10);
}

// Enchants one piece a day.
void enchantEquipment(Newcomer& me) {
  const std::vector<std::string> team = listBestHeroes(me);
  const auto day = static_cast<size_t>(me.getDay());
  if (!openWorkshop(me, team[day % team.size()], 1 + day % 4, "tab_magic")) return;
  me.tap("badge_slot");
  if (!me.tapIf("grid.icon0") || !me.tapIf("btn_go")) return;
  me.act("btn_up");
  if (me.isOn("EquipmentMagicAttrResultView")) {
    me.uncover("btn_save");
    me.act("btn_save");
  }
}

// ---- The long goals: a step a day, for one hero after the other

void openForHeroOfTheDay(Newcomer& me, StrengthenViewType tab) {
  const std::vector<std::string> team = listBestHeroes(me);
  openHeroTab(me, team[static_cast<size_t>(me.getDay()) % team.size()], tab);
}

void deepenBonds(Newcomer& me) {
  for (const std::string& id : heroesOf(me).getOwnHeroIds()) {
    if (!dotsOf(me).hasRedPointByRelationList(id)) continue;
    openHeroTab(me, id, StrengthenViewType::kShow);
    me.tap("relationnode.btn");
    me.act("detail.button");
  }
}

void lightInnerPoint(Newcomer& me) {
  openForHeroOfTheDay(me, StrengthenViewType::kStar);
  if (me.tapIf("tab_break")) me.act("break.button");
}

// Raises the star skill of H003. Only heroines have one.
void raiseStarSkill(Newcomer& me) {
  openHeroTab(me, "H003", StrengthenViewType::kVelar);
  me.act("step.button");
}

void refine(Newcomer& me) {
  openForHeroOfTheDay(me, StrengthenViewType::kRefine);
  if (me.act("normal.button")) me.act("roll.btn_save");
}

void breakPotential(Newcomer& me) {
  openForHeroOfTheDay(me, StrengthenViewType::kPotential);
  me.act("starbreakbtn") || me.act("feed.button");
}

// The trials of an awakening take more than a month. The newcomer reads them, and goes where the first one leads.
void lookAtAwakening(Newcomer& me) {
  openForHeroOfTheDay(me, StrengthenViewType::kShow);
  if (me.tapIf("btn_awake") && me.tapIf("tasks.btn_go")) me.noteDeed();
}

void raiseSoul(Newcomer& me) {
  openForHeroOfTheDay(me, StrengthenViewType::kStar);
  me.tapIf("tab_star");
  me.tap("star.soul_1");
  me.act("souls.btn_unlock");
  me.act("raise.btn_crystals");
}

// Now and then, takes back what the weakest raised hero outside the team has got. If there is none, raises one first.
void giveRebirth(Newcomer& me) {
  if (me.getDay() % 5 != 0) return;
  const std::vector<std::string> all = heroesOf(me).getEmbattleSortHeroList();
  if (all.size() > kTeamSize && heroesOf(me).getHeroById(all[kTeamSize])->getLevel() < 10)
    raiseLevel(me, all[kTeamSize]);
  for (size_t i = all.size(); i-- > kTeamSize;) {
    if (heroesOf(me).getHeroById(all[i])->getLevel() < 10) continue;
    openHeroTab(me, all[i], StrengthenViewType::kShow);
    me.tap("btn_reborn");
    if (me.tapIf("page.button")) me.act("okbtn");
    return;
  }
}

}  // namespace

Habits habits::ofHeroes() {
  return {
      {"hero", raiseHeroes},
      {"equipment", equipHeroes},
      {"team.teams", lineUpTeams},
  };
}

Habits habits::ofLongGoals() {
  return {
      {"hero", deepenBonds, "bonds", "Hero_Relation"},
      {"hero", lightInnerPoint, "innerPoints"},
      {"hero", raiseStarSkill, "starSkills", "Hero_StarSkill"},
      {"hero", refine, "refining", "HeroRefine_System"},
      {"hero", breakPotential, "potentials", "HeroPotential"},
      {"hero", lookAtAwakening, "awakening", "HeroAwake"},
      {"hero", raiseSoul, "souls", "Hero_StarUp", 20},
      {"hero", giveRebirth, "rebirth", "Hero_LevelUp", 20},
      {"equipment", starEquipment, "equipmentStars", "Equip_StarUp", 20},
      {"equipment", enchantEquipment, "equipmentMagic", "Unlock_Enchant"},
  };
}
