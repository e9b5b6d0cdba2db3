#include "qel/gameplay/trade/recruit/view/parts/LimitUpHeroWidget.h"

#include "foundation/Format.h"
#include "qel/gameplay/trade/recruit/view/parts/RecruitLook.h"

void LimitUpHeroWidget::setupView(const Value& portraits) {
  for (size_t i = 0; i < portraits.size(); ++i) {
    Node* place = getView()->child(StringFormat("hero_{}", i + 1));
    if (!place) return;
    RecruitLook::showPortrait(place, portraits[i].text());
    RecruitLook::fadeInAfter(place, 0.1f * static_cast<float>(i + 1));
    RecruitLook::showHeroName(child(StringFormat("name_{}", i + 1)), portraits[i].text(), i == 0 ? 30 : 24);
  }
}
