#include "qel/gameplay/clubs/clubBoss/view/ClubBossLook.h"

#include "engine/widgets/Widgets.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/roles/RoleFigure.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/rules/club/ClubBossRules.h"
#include "qel/utils/ShortNumber.h"

const Value& ClubBossLook::getPoint(std::string_view pointId) {
  return ConfigReader::requireRecordById("ClubStagePoint", pointId);
}

// Rounded up, so that a boss who still stands never has 0%.
std::string ClubBossLook::toPercent(int64_t hpPct) { return StringFormat("{}%", (hpPct + 99) / 100); }

void ClubBossLook::showHealth(Node* health, const Value& point, int64_t hpPct) {
  const int64_t full = point["BossHp"].asInt();
  health->child<Bar>("bar")->setPercent(static_cast<float>(hpPct) / 100);
  health->setText(
      "txt", hpPct <= 0 ? Strings::get("ClubBoss_Fallen")
                        : StringFormat("{} / {}  ({})", FormatNumberToKMB(full * hpPct / ClubBossRules::kFullHealth),
                                       FormatNumberToKMB(full), toPercent(hpPct)));
}

void ClubBossLook::showFigure(Node* place, const Value& point, bool hasFallen) {
  const std::string_view model = point["PointHead"].text();
  if (!place->getChildByName(model)) {
    const Ref<RoleFigure> figure = RoleFactory::createRoleBehavioralAnim(model);
    figure->setName(model);
    figure->setScale(static_cast<float>(point["FigureScale"].asNumber(1)));
    place->removeAllChildren();
    place->addChild(figure);
  }
  place->setGray(hasFallen);
  hasFallen ? place->pause(true) : place->resume(true);
}
