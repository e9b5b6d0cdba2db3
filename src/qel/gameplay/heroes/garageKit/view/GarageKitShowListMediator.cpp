/*
 * Shows one school's layers beside a panel with two tabs, one for skills and totals, the other for
 * kits in the bag. After entering, refreshView is the centre: it collects the kits anew, has the
 * layer list rebuilt and then refreshes the chosen tab. Events about figures, the player's data
 * and the special skill lead back to it, so handlers don't update single nodes themselves. The
 * school pointer, the chosen tab and the list of bag entries are the state these steps share.
 */
#include "qel/gameplay/heroes/garageKit/view/GarageKitShowListMediator.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/RichText.h"
#include "engine/nodes/Text.h"
#include "foundation/Format.h"
#include "qel/assets/PlayerFacts.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/rows/EmptyNote.h"
#include "qel/assets/style/Fonts.h"
#include "qel/assets/style/Markup.h"
#include "qel/assets/tips/ItemTips.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/assets/widgets/TabController.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/HeroAttrTypeConfig.h"
#include "qel/base/text/Phrases.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/heroes/garageKit/GarageKitEvents.h"
#include "qel/gameplay/heroes/garageKit/controller/GarageKitSystem.h"
#include "qel/gameplay/heroes/garageKit/view/GarageKitLayerList.h"
#include "qel/gameplay/heroes/garageKit/view/GarageKitParts.h"
#include "qel/gameplay/heroes/hero/model/skill/SkillPrototype.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/shared/boards/SpStageRuleMediator.h"
#include "qel/utils/LeavingScreen.h"
#include "qel/utils/qelAudio.h"

namespace {

constexpr size_t kKitsInRow = 3;
// showSkillSlot treats both slots alike, so their layouts need the same children. That includes
// "ready" in the basic slot, which showSkills never switches but whose visibility is still read.
constexpr const char *kBasicSlot = "main.right.attrs.basic", *kSpecialSlot = "main.right.attrs.special";

// Returns font and colour for descriptions that have their own markup.
Value makeKitTextStyle(float fontSize, Color color) {
  // The colour goes in under two keys, so a text that asks for either one gets the same colour.
  const std::string html = GameStyle::c3bToHtmlColor(color);
  return Value::map({{"fontName", DEFAULT_TTF_FONT}, {"fontSize", fontSize}, {"color", html}, {"fontColor", html}});
}

// The config's Desc is the key of a text, not the text itself. The style fills the placeholders in
// that text.
std::string getKitSkillDesc(const RecordId& skillId, const Value& style) {
  return Strings::get(ConfigReader::getDataByNameIdAndKey("Skill", skillId, "Desc").text(), style);
}

}  // namespace

void GarageKitShowListMediator::enterWithData(const Value& data) {
  QelAreaViewMediator::enterWithData(data);
  _schoolId = data["schoolId"].asText();
  // An unknown id falls back to the first school, so there must be at least one.
  if (!_garageKitSystem->getSchoolById(_schoolId)) _schoolId = _garageKitSystem->getSchools().at(0).getId();
  // The pointer is fetched once and used until the view closes. The system must update this school
  // in place rather than replace it.
  _school = _garageKitSystem->getSchoolById(_schoolId);
  const auto goBack = [this] {
    qelAudio::play("Se_Click_Close_1");
    dismiss();
  };
  bindWidget<TopInfoWidget>("topinfo_node",
                            {.title = Strings::get("GarageKit_UI_4", {{"school", _school->getSchoolName()}}),
                             .currencyInfo = {"IR_Gold", "IR_Diamond"},
                             .onBack = goBack,
                             .hasAnim = true});
  static constexpr ButtonHandler<GarageKitShowListMediator> kBtnHandlers[] = {
      {"main.btn_rule", &GarageKitShowListMediator::onClickRule},
      {"main.right.attrs.basic.icon", &GarageKitShowListMediator::onClickBasicIcon},
      {"main.right.attrs.special.icon", &GarageKitShowListMediator::onClickSpecialIcon},
      {"main.right.attrs.special.frame", &GarageKitShowListMediator::onClickSpecialSlot},
      {"detail.outside", &GarageKitShowListMediator::onClickBesideDetail},
  };
  mapButtonHandlers(kBtnHandlers);
  // refreshView uses the layer list and the bag grid without a null check, so both are made before
  // its first call.
  _layers = bindWidget<GarageKitLayerList>("main.layers");
  setupRightPanel();
  refreshView();
  for (EventType type : {EVT_GARAGE_KIT_HERO_ACTIVE_SUCC, EVT_GARAGE_KIT_HERO_UPSTAR_SUCC, EVT_PLAYER_SYNCHRONIZED})
    mapEventListener(type, &GarageKitShowListMediator::refreshView);
  // The special skill has a handler of its own, since it also plays a clip and checks the heroes'
  // combat value.
  mapEventListener(EVT_GARAGE_KIT_SPECIAL_SKILL_UPSTAR_SUCC, &GarageKitShowListMediator::onSpecialSkillRisen);
}

void GarageKitShowListMediator::setupRightPanel() {
  // The number of rows is rounded up: 7 kits give (7 + 2) / 3 = 3 rows, and none give 0. The
  // callbacks read _entryIds when they are called, so the grid needs a reload after the ids
  // change.
  _bagGrid = LuaTableView::placeOn(child("main.right.bag"),
                                   {.cellNumFunc = [this] { return (_entryIds.size() + kKitsInRow - 1) / kKitsInRow; },
                                    .cellTemplate = child("clone_bag_row"),
                                    .fillCell = [this](Node* row, int index) { fillBagRow(row, index); },
                                    .viewStyle = TableViewShowStyle::kFadeIn});
  const std::vector<Node*> tabs = {child("main.right.tab_attrs"), child("main.right.tab_bag")};
  const auto select = [this](int tab) {
    // The tab's number is cast directly to the enum, which starts at 1. The order of the tab nodes
    // above must match the order of its values.
    _tab = static_cast<kRightTab>(tab);
    refreshRightPanel();
  };
  autoManageObject(make<TabController>(tabs, onTab(select)))->refreshSelectBtn(tabs.front());
}

void GarageKitShowListMediator::refreshView() {
  const BagSystem& bag = *_developSystem->getBagSystem();
  _entryIds = bag.getAllEntryIds();
  // Leaves only garage kits in the list. This has to be done before refreshRightPanel, whose grid
  // takes its rows from these ids.
  std::erase_if(_entryIds,
                [&](const auto& id) { return bag.getEntryById(id)->item->getTabType() != BagTabType::kGarageKit; });
  _layers->refresh(_schoolId);
  refreshRightPanel();
  if (_school->getBasicLvIsUpRightNow()) playLevelUp(kBasicSlot);
  setText("main.txt_stars", Strings::get("GarageKit_UI_20", {{"num", _school->getTotalStar()}}));
}

// Only the half that is visible gets new content. The other may be out of date until its tab is
// chosen, which calls this method again.
void GarageKitShowListMediator::refreshRightPanel() {
  const bool showsBag = _tab == kRightTab::gkBag;
  child("main.right.attrs")->setVisible(!showsBag);
  child("main.right.bag")->setVisible(showsBag);
  if (!showsBag) {
    showSkills();
    return showTotals();
  }
  _bagGrid->reloadDataWithAnim();
  showEmptyNote(child("main.right.bag"), _entryIds.empty() ? Strings::get("GarageKit_BagEmpty") : "", Ground::kDark);
}

void GarageKitShowListMediator::showSkills() {
  Node *basic = child(kBasicSlot), *special = child(kSpecialSlot);
  const bool isReady = _garageKitSystem->isSpecialSkillReady(*_school);
  // These marks must be set before showSkillSlot runs, because it picks the colour of the
  // description by whether "ready" is visible.
  for (const char* part : {"ready", "can_rise", "red_point"}) special->child(part)->setVisible(isReady);
  showSkillSlot(special, _school->getSpecialSkill());

  const int level = _school->getCurrBasicSkillLevel();
  // The number is the count of stars needed for the next level. A skill not yet gained has a
  // phrase of its own.
  basic->setText("txt_level", Strings::get(level <= 0 ? "GarageKit_UI_23" : "GarageKit_UI_48",
                                           {{"num", _school->getBasicSkillNextLvNeedStarCount(level)}}));
  basic->child("txt_level")->setVisible(_school->getSkillCanUpById(_school->getCurLvBasicSkillId()));
  showSkillSlot(basic, _school->getBasicSkill());
}

// Shows a skill. At level 0 it tells what the first level would give.
void GarageKitShowListMediator::showSkillSlot(Node* slot, const GarageKitSchoolSkill& skill) {
  constexpr float kFontSize = 16;
  GarageKitParts::showSkillIcon(slot->child("icon"), skill, 0.72f);
  GarageKitParts::showSkillName(slot->child<Text>("txt_name"), skill, skill.getLevel());
  slot->child("top")->setVisible(_school->getSkillIsMaxLvById(skill.getSkillId()));

  const Color color = Color::hex(slot->child("ready")->isVisible() ? 0xffe9a0 : 0xc8d6f2);
  // At level 0 the effects listed are those of level 1, so another colour tells them from effects
  // that already count.
  const Color effectColor = Color::hex(skill.getLevel() > 0 ? 0x8ef06a : 0x8d97a8);
  const Value style = makeKitTextStyle(kFontSize, color);
  auto* list = slot->child<ListView>("descs");
  list->removeAllItems();
  list->pushItem(
      GameStyle::createRichText(getKitSkillDesc(skill.getSkillId(), style), list->getWidth(), kFontSize, color));
  for (const std::string& effect :
       develop::SkillPrototype::getEffectDescs(skill.getSkillId(), std::max(1, skill.getLevel()), style))
    list->pushItem(GameStyle::createRichText(effect, list->getWidth(), kFontSize, effectColor));
}

void GarageKitShowListMediator::showTotals() {
  auto* list = child<ListView>("main.right.attrs.totals");
  list->removeAllItems();
  const auto totals = GarageKitSystem::sortGarageKitShowAttrByCfg(_garageKitSystem->refreshALLSchoolAttrMap());
  for (size_t i = 0; i < totals.size(); ++i) {
    // Two totals share a row, and a row is pushed before its left half is written. Total 4 adds
    // the third row and goes to its left; total 5 finds the same row through 5 / 2 = 2 and goes to
    // its right.
    if (i % 2 == 0) list->pushItem(child("clone_totals_row")->clone());
    Node* row = list->getItem(i / 2);
    row->setVisible(true);
    row->setText(i % 2 == 0 ? "txt_left" : "txt_right",
                 Phrases::about(totals[i].name, StringFormat("+{}", totals[i].value)));
  }
  child("main.right.attrs.txt_nothing")->setVisible(totals.empty());
}

void GarageKitShowListMediator::fillBagRow(Node* row, int index) {
  // The grid may hand in a row that has been filled before, so old icons are removed first.
  row->removeAllChildren();
  const size_t first = static_cast<size_t>(index) * kKitsInRow;
  // The last row may be short: with 7 kits, the row at index 2 starts at 6 and gets one icon.
  for (size_t i = first; i < std::min(first + kKitsInRow, _entryIds.size()); ++i) {
    const Value info =
        Value::map({{"id", _entryIds[i]}, {"amount", _developSystem->getBagSystem()->getItemCount(_entryIds[i])}});
    const Ref<IconWidget> icon = IconFactory::createItemIcon(info, {.isWidget = true, .width = 96});
    icon->setName(_entryIds[i]);
    // Three icons are centred at 1/6, 1/2 and 5/6 of the width. A short row keeps these places and
    // fills from the left.
    icon->setPosition(row->getWidth() * (static_cast<float>(i - first) + 0.5f) / kKitsInRow, row->getHeight() / 2);
    row->addChild(icon);
    IconFactory::bindTouchHander(icon.get(), this, info, {.needDelay = true});
  }
}

void GarageKitShowListMediator::showSkillDetail(const GarageKitSchoolSkill& skill) {
  constexpr float kFontSize = 18;
  child("detail")->setVisible(true);
  child("detail.outside")->setUserValue(kGoesWithBackKey, true);
  GarageKitParts::showSkillIcon(child("detail.frame.icon"), skill, 0.72f);
  GarageKitParts::showSkillName(child<Text>("detail.frame.txt_name"), skill, skill.getLevel());
  auto* list = child<ListView>("detail.frame.list");
  list->removeAllItems();
  int level = 0;
  for (const Value& skillId : skill.getSkillIds().items()) {
    // The skill's ids are ordered by level, starting at 1. For a skill at level 2 the first two
    // rows get the colour of reached levels, the later ones the other.
    const Color color = Color::hex(++level <= skill.getLevel() ? 0xffe9a0 : 0x9fb0d0);
    const std::string words = Phrases::about(GarageKitParts::getSkillLevelLabel(level),
                                             getKitSkillDesc(skillId, makeKitTextStyle(kFontSize, color)));
    const Ref<RichText> text = GameStyle::createRichText(words, list->getWidth(), kFontSize, color);
    const Ref<Node> row = ui::copyOf(child("clone_level_row"));
    // Long texts make the row taller: a row of 40 with a text of 70 becomes 70 high. The size must
    // be set before the text is placed, as half of the new height centres it.
    row->setContentSize({row->getWidth(), std::max(row->getHeight(), text->getHeight())});
    text->setName("txt");
    text->setAnchorPoint({0, 0.5f});
    text->setPosition(0, row->getHeight() / 2);
    row->addChild(text);
    list->pushItem(row);
  }
}

// The clip becomes a sibling of the slot's frame, so the frame's position can be used as it is. It
// removes itself at its end, so that clips don't pile up in the slot.
void GarageKitShowListMediator::playLevelUp(const char* slotPath) {
  const Ref<Clip> clip = Clip::create("skillUp_shoubanzhanguan");
  clip->setName("level_up");
  clip->setPosition(child(slotPath)->child("frame")->getPosition());
  clip->removeAtEnd();
  child(slotPath)->addChild(clip);
}

void GarageKitShowListMediator::onClickBasicIcon() { showSkillDetail(_school->getBasicSkill()); }
void GarageKitShowListMediator::onClickSpecialIcon() { showSkillDetail(_school->getSpecialSkill()); }

void GarageKitShowListMediator::onClickSpecialSlot() {
  // At the highest level the tap does nothing, as the popup would close at once.
  if (_school->getSpecialSkillIsMaxLv()) return;
  qelAudio::play("Se_Click_Common_1");
  dispatch(PopupEvent("GarageKitSkillUpView", Value::map({{"schoolId", _schoolId}})));
}

void GarageKitShowListMediator::onClickRule() {
  qelAudio::play("Se_Click_Common_1");
  showRules(*this, Strings::get("GarageKit_Title"), "GarageKit_configRule");
}

void GarageKitShowListMediator::onSpecialSkillRisen() {
  // The refresh changes the slot's children but doesn't clear the slot, so a clip started before
  // it goes on playing.
  playLevelUp(kSpecialSlot);
  refreshView();
  _developSystem->checkTopHerosCombatChange(getView());
}
