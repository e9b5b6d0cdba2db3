/*
 * Presents one hero of an activity with a portrait and up to three panels: a star skill, a
 * recommended piece of equipment and a recommended team. Each `add...` method fills its panel and
 * returns whether there was anything to show. `setupView` hides the empty panels, stacks the
 * others around the centre and puts them into the slots of a clip that moves them in. `updateView`
 * replays that clip, so `setupView` must have run before it.
 */
#include "qel/gameplay/trade/recruit/view/prize/LimitRecruitCharacterWidget.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/RichText.h"
#include "engine/widgets/ScrollViews.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/style/Fonts.h"
#include "qel/assets/style/Markup.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Phrases.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/heroes/hero/controller/HeroArt.h"
#include "qel/gameplay/heroes/hero/model/skill/SkillPrototype.h"
#include "qel/gameplay/trade/recruit/view/parts/RecruitLook.h"

void LimitRecruitCharacterWidget::setupView(const Value&) {
  constexpr float kGap = 10;
  changeBG();
  RecruitLook::showPortrait(child("portrait"), _heroId);
  const Value& equipIds = ConfigReader::getDataByNameIdAndKey("EquipRecommend", _heroId, "Recommend");
  std::vector<Ref<Node>> parts;
  // Starts one gap below zero because each panel adds a gap, and there is one gap fewer than there
  // are panels. Heights of 100 and 60 give -10 + 110 + 70 = 170.
  float height = -kGap;
  // The `add...` methods run while this list is built, so the panels are filled before the loop
  // shows or measures them.
  for (const auto& [name, isFilled] :
       {std::pair{"star", addStarSkill()}, {"soul", addSoul(equipIds[0].text())}, {"team", addTeam()}}) {
    child(name)->setVisible(isFilled);
    if (isFilled) height += parts.emplace_back(child(name))->getHeight() + kGap;
  }
  _clip = RecruitLook::playOnce(child("parts"), "character_choukadonghuaxin");
  // Half the height above zero centres the stack. With a height of 170 the first panel, 100 high,
  // is centred at 85 - 50 = 35, and the second, 60 high, at -25 - 30 = -55.
  float top = height / 2;
  for (const Ref<Node>& part : parts) {
    // The slots are found by the panels' names, so the clip must have slots called "star", "soul"
    // and "team".
    _clip->putInSlot(part->getName(), part);
    part->setPosition(0, top - part->getHeight() / 2);
    top -= part->getHeight() + kGap;
  }
}

void LimitRecruitCharacterWidget::updateView() { _clip->playFrom(1); }

// Wraps the text in a node as wide as the list and as high as the text, so the text must have its
// final size before this call.
void LimitRecruitCharacterWidget::createDescPanel(ListView* list, const Ref<Node>& text) {
  const auto panel = make<Node>();
  panel->setContentSize({list->getWidth(), text->getHeight()});
  text->setAnchorPoint({0.5f, 0.5f});
  ui::putInto(panel.get(), text);
  list->pushItem(panel);
}

bool LimitRecruitCharacterWidget::addStarSkill() {
  const Value& starSkill = ConfigReader::getRecordById("HeroStarSkill", _hero["StarSkill"].text());
  // The panel needs both a hero for whom `isQueen` holds and a record of the star skill.
  if (!HeroArt::isQueen(_heroId) || !starSkill) return false;
  const auto descs =
      develop::SkillPrototype::getEffectDescs(starSkill["StarSkill"].text(), starSkill["LevelMax"].asInt32());
  if (descs.empty()) return false;
  auto* list = child<ListView>("star.list");
  // Only the first description is shown, even if the skill has several effects.
  createDescPanel(list, GameStyle::createRichText(descs.front(), list->getWidth(), 16));
  return true;
}

bool LimitRecruitCharacterWidget::addSoul(std::string_view equipId) {
  const Value& equipment = ConfigReader::getRecordById("EquipBase", equipId);
  // An id without a record, as when nothing is recommended for the hero, hides the panel.
  if (!equipment) return false;
  setText("soul.txt_name", Strings::get(equipment["Name"].text()));
  ui::putInto(child("soul.icon"), IconFactory::createEquipIcon(Value::map({{"id", equipId}})), 0.8f);
  std::string words;
  // The equipment may have several descriptions. They are joined into one text, so that they share
  // one panel and one markup.
  for (const Value& key : equipment["Desc"].items()) words = Phrases::join(words, Strings::get(key.text()));
  const TextTemplate look(
      "<outline color='#39003b' size='2'><font face='${fontName}' size='16' color='#ffeaff'>${desc}</font></outline>");
  auto* list = child<ListView>("soul.list");
  const Ref<RichText> text = GameStyle::createRichText(
      look.stringify(Value::map({{"fontName", DEFAULT_TTF_FONT}, {"desc", words}})), list->getWidth());
  // Set before `createDescPanel` reads the text's height, or the panel would be measured with the
  // wider spacing.
  text->setLineSpacing(-4);
  createDescPanel(list, text);
  return true;
}

bool LimitRecruitCharacterWidget::addTeam() {
  const Value& team = _activity->getRecommendData();
  if (!team) return false;
  setText("team.txt_name", Strings::get(team["name"].text()));
  // The layout decides how many heroes fit: the loop ends at the first `hero_` place that doesn't
  // exist. The first place is for the hero of this widget, so the others are shifted by one, and
  // `hero_3` shows `team["hero"][1]`. A place without an id stays as it is.
  for (size_t i = 0; Node* place = getView()->child(StringFormat("team.heroes.hero_{}", i + 1)); ++i)
    if (const Value heroId = i == 0 ? Value(_heroId) : team["hero"][i - 1])
      ui::putInto(place, IconFactory::createHeroIcon(Value::map({{"id", heroId}})), 0.35f);
  ui::onTap(
      *this, child("team"), [this] { dispatch(PopupEvent("LimitRecruitFormationView", _activity)); },
      "Se_Click_Common_1");
  return true;
}
