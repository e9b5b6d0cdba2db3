#include "qel/gameplay/heroes/hero/view/info/HeroInfoShowMediator.h"

#include <algorithm>

#include "engine/nodes/Text.h"
#include "engine/widgets/ScrollViews.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/style/TextEffects.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/FitView.h"
#include "qel/gameplay/heroes/hero/controller/HeroProfiles.h"
#include "qel/gameplay/heroes/hero/controller/SkillSystem.h"
#include "qel/gameplay/heroes/hero/view/widgets/HeroAttrShowTipWidget.h"
#include "qel/gameplay/heroes/hero/view/widgets/HeroParts.h"
#include "qel/gameplay/heroes/hero/view/widgets/HeroShowWidget.h"

namespace {

// Makes a section of the list as high as its "body" needs.
void fitSection(Node* section, float bodyHeight) {
  constexpr float kTitleHeight = 44;
  GameStyle::setContentHeight(section->child("body"), bodyHeight);
  GameStyle::setContentHeight(section, bodyHeight + kTitleHeight);
  section->child("titleimg")->setPosition(0, bodyHeight + 8);
}

}  // namespace

void HeroInfoShowMediator::setupUIViewHierarchy(const Value& data) {
  bindWidget<TopInfoWidget>("topinfo_node",
                            {.title = Strings::get("Strengthen_Info"), .onBack = [this] { dismiss(); }});
  bindWidget<TwoLevelMainButton>("main.btn_raise", {.text = Strings::get("Strengthen_Raise"),
                                                    .onClick = bind(&HeroInfoShowMediator::onClickRaise)});
  ui::onTap(*this, child("main.btn_album"), [this] { onClickAlbum(); });
  _heroShow = bindWidget<HeroShowWidget>("main.hero");
  for (const char* path : {"main.page", "main.list"}) heightenWithWindow(*child(path));
  for (const Ref<Node>& section : child<ListView>("main.list")->getItems()) HeroParts::styleSectionTitle(section.get());
  HeroPagesMediator::setupUIViewHierarchy(data);
}

void HeroInfoShowMediator::showHero() {
  _heroShow->showHero(_heroId);
  child("main.btn_raise")->setVisible(!_data["hideBtn"].isOn() && _heroProfiles->hasHero(_heroId));
  child("main.btn_album")->setVisible(_heroProfiles->hasHero(_heroId) && _systemKeeper->isUnlock("Collect_System"));
  setText("main.list.role.txt", Strings::get(_heroProfiles->getHeroProById(_heroId)->getConfig()["RoleDesc"].text()));
  showSkills(_skillSystem->getShowSkillDatas(_heroId));
  showAttributes();
  showRelations();
}

void HeroInfoShowMediator::showSkills(const std::vector<ShowSkillData>& skills) {
  Node* place = child("main.list.skills.body");
  place->removeAllChildren();
  for (size_t i = 0; i < skills.size(); ++i) {
    Ref<Node> cell = ui::copyOf(child("clone_skill"), skills[i].soldId);
    cell->setPosition(place->getWidth() * (float(i) + 0.5f) / float(skills.size()), place->getHeight() / 2);
    Value info = Value::map({{"id", skills[i].id}, {"isLock", skills[i].isLock && _heroProfiles->hasHero(_heroId)}});
    if (!skills[i].isLock) info.set("level", skills[i].level);
    ui::putInto(cell->child("icon"), IconFactory::createSkillIcon(info), 0.72f);
    cell->setText("txt", Strings::get(SkillRules::getConfig(skills[i].id)["Name"].text()));
    ui::onTap(*this, cell.get(), [this, i] { onClickSkill(i); });
    place->addChild(cell);
  }
}

// Shows the attributes that every hero has, and others only if they count for this hero.
void HeroInfoShowMediator::showAttributes() {
  const Hero* hero = _heroProfiles->getHeroById(_heroId);
  const Value usual = _heroProfiles->getAttrInfoByHeroId(_heroId);
  const AttrValues all = hero ? hero->preview(hero->getStanding()).attributes : AttrValues{};
  const Value& order = ConfigReader::getConfigValue("Attr_ShowOrder");
  std::vector<HeroAttrShowTipWidget::Row> rows;
  for (const auto& [kind, place] : order.entries())
    if (usual.has(kind) || (all[kind] != 0 && !AttrKinds::isPercentage(AttrKinds::find(kind))))
      rows.push_back({kind, usual[kind].asNumber(all[kind])});
  std::ranges::sort(rows, {}, [&](const auto& row) { return order[row.attrType].asInt(); });
  Node* section = child("main.list.attributes");
  fitSection(section, HeroAttrShowTipWidget::measureRows(rows.size()));
  HeroAttrShowTipWidget::fillRows(section->child("body"), rows);
}

void HeroInfoShowMediator::showRelations() {
  const Ref<HeroRelationList> relations = _heroProfiles->getHeroShowData(_heroId).relationListOj;
  Node *section = child("main.list.relations"), *model = child("clone_relation"), *place = section->child("body");
  fitSection(section, model->getHeight() * float(relations->getRelationArr().size()));
  place->removeAllChildren();
  for (const Relation& relation : relations->getRelationArr()) {
    const int level = relation.getLevel();
    Ref<Node> row = ui::copyOf(model);
    row->setPosition(0, place->getHeight() - model->getHeight() * float(place->getChildren().size() + 1));
    row->setText("txt_name", Relation::getName(level, relation.getConfig()));
    GameStyle::setRelationNameEffect(row->child("txt_name"), level);
    ui::writeInto(row->child("desc"),
                  level > 0 ? Relation::getEffectDesc(level, relation.getConfig())
                            : Relation::getShortEffectDesc(0, relation.getConfig()),
                  17);
    place->addChild(row);
  }
}

void HeroInfoShowMediator::onClickSkill(size_t index) {
  Value skillList = Value::list();
  for (const ShowSkillData& skill : _skillSystem->getShowSkillDatas(_heroId)) {
    const Value& config = SkillRules::getConfig(skill.id);
    const int level = std::max(1, skill.level);
    const auto desc = SkillSystem::getSkillEffectDesc(skill.id, level);
    std::vector<std::string> lines{desc.config};
    lines.insert(lines.end(), desc.battle.begin(), desc.battle.end());
    skillList.add(Value::map({{"skillId", skill.id},
                              {"lock", skill.isLock && _heroProfiles->hasHero(_heroId)},
                              {"name", Strings::get("Strenghten_Text177",
                                                    {{"name", Strings::get(config["Name"].text())}, {"level", level}})},
                              {"colorIndex", skill.soldId == SkillSlot::kUnique ? 5 : 3},
                              {"desc", HeroParts::joinLines(lines)},
                              {"attrEffects", config["AttrEffect"]},
                              {"level", level}}));
  }
  dispatch(PopupEvent("skillShowTipView",
                      Value::map({{"heroId", _heroId}, {"skillList", skillList}, {"index", index + 1}})));
}

// Leads to the hero screen. If the player came from there, goes back to it and doesn't open a second one.
void HeroInfoShowMediator::onClickRaise() {
  const Value data = Value::map({{"heroId", _heroId}, {"tabType", StrengthenViewType::kLevel}});
  if (_data["enterView"] == "StrengthenView") return dismiss(data);
  dispatch(ViewEvent(EVT_SWITCH_VIEW, "StrengthenView", {}, data));
}

void HeroInfoShowMediator::onClickAlbum() {
  dispatch(ViewEvent(EVT_PUSH_VIEW, "CollectionHeroView", {}, Value::map({{"heroId", _heroId}})));
}
