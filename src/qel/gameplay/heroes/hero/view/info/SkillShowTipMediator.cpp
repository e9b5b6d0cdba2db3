/*
 * Pages through a list of skills and rebuilds the popup's contents for the current one. The arrow
 * buttons only move _index and call showEntry(), which brings the index into range, sets the
 * arrows and fills the description list through addRow(). The share button opens and closes a
 * small panel, whose two choices both end in the same "please wait" tip.
 */
#include "qel/gameplay/heroes/hero/view/info/SkillShowTipMediator.h"

#include <algorithm>

#include "engine/nodes/RichText.h"
#include "engine/widgets/ScrollViews.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/actions/ActionLibrary.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/style/Colors.h"
#include "qel/assets/style/Markup.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/hero/controller/SkillSystem.h"
#include "qel/gameplay/heroes/hero/model/skill/SkillPrototype.h"
#include "qel/gameplay/heroes/hero/view/widgets/HeroParts.h"
#include "qel/rules/heroes/SkillRules.h"
#include "qel/utils/toast/ToastEvent.h"

void SkillShowTipMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  _skillList = data["skillList"];
  _index = data["index"].asInt32(1);
  // With no skills there is nothing to clamp the index to, so setup stops before showEntry(). The
  // closing is left to a delayed action so that it doesn't happen in the middle of entering.
  if (_skillList.empty()) return void(getView()->runAction(DelayAction(whileAlive([this] { close(); }))));
  bindFrame(Strings::get("Strengthen_Tab_Skill"));
  static constexpr ButtonHandler<SkillShowTipMediator> kBtnHandlers[] = {
      {"main.leftbtn", &SkillShowTipMediator::onChangeClicked},
      {"main.rightbtn", &SkillShowTipMediator::onChangeClicked},
      {"main.sharebtn", &SkillShowTipMediator::onShareClicked},
      {"main.shareimg.touchpanel1", &SkillShowTipMediator::onWorldChatClicked},
      {"main.shareimg.touchpanel2", &SkillShowTipMediator::onClubChatClicked},
  };
  mapButtonHandlers(kBtnHandlers);
  showEntry();
}

void SkillShowTipMediator::showEntry() {
  const int count = static_cast<int>(_skillList.size());
  // Both the caller's index and the arrows' steps are corrected here: with five skills, 0 becomes
  // 1 and 6 becomes 5. The list itself counts from 0, hence the - 1 below.
  _index = std::clamp(_index, 1, count);
  const Value& entry = _skillList[_index - 1];
  const Value& config = SkillRules::getConfig(entry["skillId"].text());
  child("main.leftbtn")->setVisible(_index > 1);
  child("main.rightbtn")->setVisible(_index < count);
  ui::putInto(child("main.icon"),
              IconFactory::createSkillIcon(Value::map({{"id", entry["skillId"]}, {"isLock", entry["lock"].isOn()}})));
  child("main.moviepanel")->setVisible(config["Type"] == "SKILL");
  setText("main.txt_type", SkillSystem::getSkillTypeName(config["Type"].text()));

  auto* list = child<ListView>("main.descpanel.listview");
  // The list outlives each skill, so without this the rows of the next one would be added below
  // the old ones.
  list->removeAllItems();
  addRow(entry["name"].text(), 24, GameStyle::getColor(entry["colorIndex"].asInt32(1)));
  addRow(entry["desc"].text(), 20, {255, 255, 255});
  auto spacer = make<Node>();
  spacer->setContentSize({1, 60});
  list->pushItem(spacer);
  for (const std::string& effect :
       develop::SkillPrototype::getAttrEffectDescs(entry["attrEffects"], entry["level"].asInt32(1)))
    addRow(effect, 20, {255, 174, 18});
}

void SkillShowTipMediator::addRow(std::string_view text, float fontSize, Color color) {
  constexpr float kRowWidth = 336;
  const Ref<RichText> row = GameStyle::createRichText(text, kRowWidth, fontSize, color);
  row->setAnchorPoint({0, 0});
  child<ListView>("main.descpanel.listview")->pushItem(row);
}

void SkillShowTipMediator::onChangeClicked(Node* sender, TouchEventType type) {
  // One tap sends several touch phases, and reacting to the last alone makes it a single step.
  if (type != TouchEventType::kEnded) return;
  // Both arrows share this handler, so the sender's own name, the last part of its path, gives the
  // direction.
  _index += sender->getName() == "leftbtn" ? -1 : 1;
  showEntry();
}

void SkillShowTipMediator::onShareClicked() {
  child("main.shareimg")->setVisible(!child("main.shareimg")->isVisible());
}

void SkillShowTipMediator::onWorldChatClicked() { dispatch(ShowTipEvent(Strings::get("Item_PleaseWait"))); }
