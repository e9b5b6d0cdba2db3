/*
 * Turns a piece's old and new record into a before-and-after popup, then reports the shown values
 * when it closes. The content step stores both records and both sets of values; the show step
 * colours the names by the stored levels, and closing sends the stored values on to the listeners
 * of the strengthening event. The content therefore has to be made before either of the other two
 * runs.
 */
#include "qel/gameplay/heroes/imprint/view/ImprintUpMediator.h"

#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "qel/base/text/HeroAttrTypeConfig.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/imprint/ImprintEvents.h"
#include "qel/gameplay/heroes/imprint/controller/NewSchoolImprintSystem.h"
#include "qel/gameplay/heroes/imprint/view/ImprintParts.h"
#include "qel/utils/qelAudio.h"

BeforeAfter ImprintUpMediator::makeContent(const Value& data) {
  _old = SignetRecord::fromServer(data["oldSlotInfo"]);
  _new = SignetRecord::fromServer(data["newSlotInfo"]);
  const std::string name = ImprintParts::getPieceName(_new.id) + " ";
  BeforeAfter rise{.title = Strings::get("Signet_UpTitle"),
                   .before = make<Image>(NewSchoolImprintSystem::getImprintPic(_old.id)),
                   .after = make<Image>(NewSchoolImprintSystem::getImprintPic(_new.id)),
                   .nameBefore = name + ImprintParts::getLevelText(_old.level),
                   .nameAfter = name + ImprintParts::getLevelText(_new.level),
                   .sound = "Se_Effect_Tech_LevelUp"};
  // Both sums use the new record's id, so the rows differ by level alone.
  const AttrSum before = getPieceAttributes(_new.id, _old.level), after = getPieceAttributes(_new.id, _new.level);
  // The new level's effects decide the rows. An attribute that the new level no longer had would
  // get no row and would be missing from both stored maps.
  for (const AttrEffect& effect : after.getEffects()) {
    const auto [attribute, value] = HeroAttrTypeConfig::changeAttrForShow(effect.attrType, effect.attrNum);
    const std::string oldValue =
        HeroAttrTypeConfig::changePercentAttrNumStr(effect.attrType, before.get(effect.attrType));
    rise.rows.push_back({attribute + ":", oldValue, value});
    _oldData.set(effect.attrType, oldValue);
    _newData.set(effect.attrType, value);
  }
  return rise;
}

void ImprintUpMediator::showContent() {
  BeforeAfterMediator::showContent();
  NewSchoolImprintSystem::setTextColorByLevel(child<Text>("main.before.txt_name"), _old.level);
  NewSchoolImprintSystem::setTextColorByLevel(child<Text>("main.after.txt_name"), _new.level);
  setText("main.txt_continue", Strings::get("Signet_Tips_12"));
}

void ImprintUpMediator::close(const Value& data) {
  // A second call while the popup is closing must not repeat the sound or the event.
  if (isClosing()) return;
  qelAudio::play("Se_Click_Close_2");
  BeforeAfterMediator::close(data);
  dispatch(Event(EVT_SCHOOL_IMPRINT_STRENG_SUCC, Value::map({{"oldData", _oldData}, {"newData", _newData}})));
}
