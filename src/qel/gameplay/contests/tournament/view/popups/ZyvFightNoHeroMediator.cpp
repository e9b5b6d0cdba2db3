#include "qel/gameplay/contests/tournament/view/popups/ZyvFightNoHeroMediator.h"

#include "qel/assets/Shorthand.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/server/ServerEvents.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/contests/tournament/view/parts/ZyvParts.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"

void ZyvFightNoHeroMediator::enterWithData(const Value&) {
  bindFrame(Strings::get("ZyvFight_TooFewHeroes"));
  bindWidget<TwoLevelMainButton>("main.btn_recruit", {.text = Strings::get("ZyvFight_Recruit"),
                                                      .onClick = bind(&ZyvFightNoHeroMediator::recruit)});
  ZyvParts::writeCentred(child("main.need"), "ZyvFight_Tips50",
                         Value::map({{"num", ConfigReader::getConfigValue("ZYV_ApplyLimit")}}));
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &ZyvFightNoHeroMediator::showSlots);
  showSlots();
}

void ZyvFightNoHeroMediator::showSlots() {
  constexpr size_t kSlots = 10;
  if (_system->hasEnoughHeroes()) return close();
  const std::vector<std::string> ids = _heroLookups->getOwnHeroIds();
  for (size_t index = 0; index < kSlots; ++index) {
    Node* slot = child("main.hero_" + std::to_string(index + 1));
    const Value icon = index < ids.size() ? _heroLookups->getHeroById(ids[index])->getIconInfo() : Value();
    ZyvParts::showHeroIcon(slot, icon);
    ui::onTap(*this, slot, [this, isEmpty = !icon] {
      if (isEmpty) recruit();
    });
  }
}

// The popup closes, since the screen for recruiting opens beneath it.
void ZyvFightNoHeroMediator::recruit() {
  dispatch(Event(EVT_ZYVFIGHT_RECRUITING));
  dispatch(ViewEvent(EVT_PUSH_VIEW, "recruitHeroView"));
  close();
}
