#include "qel/gameplay/heroes/heritage/view/popups/HeritageInfoTipMediator.h"

#include "engine/nodes/Text.h"
#include "foundation/Floor.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/heroes/heritage/HeritageEvents.h"
#include "qel/gameplay/heroes/heritage/controller/HeritageSystem.h"
#include "qel/gameplay/shared/popups/AttrLines.h"

void HeritageInfoTipMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  const HeritageSlot& slot = *_heritageSystem->getHallById(data["hallId"].text()).getSlotById(data["slotId"].text());
  if (!slot.getCurHero()) return close();
  const HeritageHero& form = *slot.getCurHero();
  const double factor = 1 + slot.getSubRate();
  bindFrame(slot.getOwnerName());
  const Ref<HeritageRole> role =
      IconFactory::createHeritagRole(Value::map({{"slotId", slot.getId()}, {"heroId", form.getId()}}));
  role->getNameNode()->setVisible(false);
  ui::putInto(child("main.role"), role, 0.9f);
  setText("main.txt_form", form.getName());
  setText("main.txt_value", Strings::get("Heritage_FormValue",
                                         {{"value", tolerantFloor(form.getConfig()["Value"].asNumber() * factor)}}));
  setText("main.txt_rate", Strings::get("Heritage_SubRate", {{"rate", AttrLines::toPercent(slot.getSubRate())}}));
  AttrLines::fill(child("main.attrs"), AttrSum().add(form.getAttrConfig(), factor),
                  {.ground = Ground::kLight, .fontSize = 23, .lineHeight = 34});

  const auto showBonuses = [this, data] { dispatch(PopupEvent("HeritageSkillTipView", data)); };
  const auto showForms = [this, data] {
    close();
    dispatch(ViewEvent(EVT_PUSH_VIEW, "HeritageHeroListView", {}, data));
  };
  bindWidget<TwoLevelViceButton>("main.btn_bonuses",
                                 {.text = Strings::get("Heritage_Detail5"), .onClick = showBonuses});
  bindWidget<TwoLevelMainButton>("main.btn_change", {.text = Strings::get("Heritage_Change"), .onClick = showForms});
}

void HeritageInfoTipMediator::close(const Value& data) {
  if (!isClosing()) dispatch(Event(EVT_REFRESHHERITAGEHALL_SUCC));
  QelPopupViewMediator::close(data);
}
