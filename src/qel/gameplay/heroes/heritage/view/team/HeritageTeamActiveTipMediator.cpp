/*
 * Fills the popup's list with one row for each hall that the opening data names. Whether a hall is
 * active and has enough carriers is taken from that data, not counted again, while its name, skill
 * and heroes are looked up by hall id. The hero map decides which of the hall's heroes are shown
 * as present.
 */
#include "qel/gameplay/heroes/heritage/view/team/HeritageTeamActiveTipMediator.h"

#include "engine/nodes/Text.h"
#include "engine/widgets/ScrollViews.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/gameplay/heroes/heritage/controller/HeritageSystem.h"
#include "qel/gameplay/heroes/heritage/model/HeritageConfig.h"

void HeritageTeamActiveTipMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("Heritage_TeamTitle"));
  for (const Value& entry : data["list"].items()) {
    // The row in the layout is only a pattern. Each entry fills its own copy, so no text or head
    // is carried over from another hall.
    const Ref<Node> row = ui::copyOf(child("clone_row"));
    fillRow(row.get(), entry, data["heroMap"]);
    child<ListView>("main.list")->pushItem(row);
  }
}

void HeritageTeamActiveTipMediator::fillRow(Node* row, const Value& entry, const Value& heroMap) {
  const HeritageHall& hall = _heritageSystem->getHallById(entry["hallId"].text());
  const HeritageHallSkill& skill = hall.getSkill();
  const bool isActive = entry["active"].isOn();
  row->child<Image>("flag")->setPicture(HeritageConfig::getHeritageFlagIcon(entry["flag"].text())["icon"].text());
  row->setText("txt_name", hall.getHallName());
  // The order of the tests matters: an inactive hall with enough carriers lacks only its skill,
  // and what remains has too few carriers.
  const char* state = isActive                    ? "Heritage_TeamActive"
                      : entry["numEngouh"].isOn() ? "Heritage_TeamNoSkill"
                                                  : "Heritage_TeamTooFew";
  row->setText("txt_state", Strings::get(state, {{"num", skill.getNum()}}));
  row->child<Text>("txt_state")->setTextColor(Color::hex(isActive ? 0x8cf06a : 0xff8a7a));
  showCarriers(row->child("heads"), hall, heroMap);
  // A skill still at level 0 shows the effects of level 1, so the player sees what it would give.
  for (const std::string& effect : skill.getBattleEffectsDesc(std::max(skill.getLevel(), 1)))
    ui::writeInto(row->child("effect"), effect, 20);
}

void HeritageTeamActiveTipMediator::showCarriers(Node* place, const HeritageHall& hall, const Value& heroMap) {
  constexpr float kGap = 4;
  const std::vector<std::string> heroIds = hall.getHeroList();
  // The heads are as high as the place unless they must shrink to fit its width. In a place of 400
  // by 60, 5 heroes get a pitch of 64 and heads 60 wide, but 10 heroes get a pitch of 40 and heads
  // 36 wide.
  const float pitch = std::min(place->getHeight() + kGap, place->getWidth() / static_cast<float>(heroIds.size()));
  for (float x = pitch / 2; const std::string& heroId : heroIds) {
    const Ref<IconWidget> head = IconFactory::createHeroIcon(
        Value::map({{"id", heroId}}), {.hideType = true, .hiddenSchool = true, .width = pitch - kGap});
    head->setName(heroId);
    // Only the key counts here: a hero whose id is missing from the map is greyed and masked.
    head->setGray(!heroMap.has(heroId));
    head->setMaskVisible(!heroMap.has(heroId));
    head->setPosition(std::exchange(x, x + pitch), place->getHeight() / 2);
    place->addChild(head);
  }
}
