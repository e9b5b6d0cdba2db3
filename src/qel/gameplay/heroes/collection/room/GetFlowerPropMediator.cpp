/*
 * Fills a popup with one prop's picture, words and attribute line, then plays a clip that carries
 * these nodes in its slots. A tap closes the popup only once _isClosable is set, which frame 62 of
 * the clip or a timer of 3 seconds does, whichever comes first. The button leads to this prop in
 * the collection room, if the room is unlocked.
 */
#include "qel/gameplay/heroes/collection/room/GetFlowerPropMediator.h"

#include "engine/anim/Clip.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/actions/ActionLibrary.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/style/Motion.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/text/HeroAttrTypeConfig.h"
#include "qel/base/text/Phrases.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/TapAnywhere.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/heroes/hero/view/widgets/HeroParts.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/utils/qelAudio.h"
#include "qel/utils/toast/ToastEvent.h"

void GetFlowerPropMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  const Value& item = ConfigReader::requireRecordById("Item", data["code"]);
  _itemId = item["Id"].asText();
  qelAudio::play("Se_Alert_Congratulate");
  letTapAnywhere(*this);
  GameStyle::createTipsBreathingAnim(child("main.txt_hint"));
  bindWidget<TwoLevelViceButton>("main.btn_goto", {.text = Strings::get("CollectionRoom_Go"),
                                                   .onClick = bind(&GetFlowerPropMediator::onClickGoTo)});
  ui::putInto(child("main.picture"), IconFactory::createSimplePic(_itemId, 190));
  setText("main.words.txt_name", Strings::get(item["Name"].text()));
  setText("main.words.txt_desc", Strings::get(item["FunctionDesc"].text()));
  showAttribute();
  // Comes last, as it hands nodes that the lines above find by their paths over to the clip.
  playRewardClip();
}

// There is only one line, so of several attributes the last one is shown.
void GetFlowerPropMediator::showAttribute() {
  const Value byRange = BagSystem::getItemSkillEffect(_itemId);
  for (const auto& [range, attributes] : byRange.entries()) {
    const Value& rangeKey = ConfigReader::getConfigValue("Log_Range_Text")[range];
    for (const auto& [type, amount] : attributes.entries()) {
      const auto [name, value] = HeroAttrTypeConfig::changeAttrForShow(type, amount.asNumber(), true);
      setText("main.txt_attr", Phrases::about(Strings::get(rangeKey.text()), StringFormat("{} +{}", name, value)));
    }
  }
}

void GetFlowerPropMediator::playRewardClip() {
  constexpr int kLoopBegins = 47, kShownOff = 62;
  constexpr float kLongestWaitSeconds = 3;
  const Ref<Clip> clip = Clip::create("get_huahuadaoju");
  clip->setName("clip");
  child("main.stage")->addChild(clip);
  for (const auto& [slot, path] : {std::pair{"attr", "main.txt_attr"},
                                   {"desc", "main.words"},
                                   {"goto", "main.btn_goto"},
                                   {"icon", "main.picture"}})
    clip->putInSlot(slot, Ref<Node>(child(path)));
  // The first run goes through the whole clip, and each end then jumps back to frame 47. The
  // callback holds a plain pointer, as a Ref in the clip's own callback would keep the clip alive
  // forever.
  clip->addEndCallback([looping = clip.get()] { looping->playFrom(kLoopBegins); });
  const auto allowClosing = whileAlive([this] { _isClosable = true; });
  clip->addFrameCallback(kShownOff, allowClosing);
  // Lets the player out after 3 seconds even if the clip hasn't reached frame 62. The later of the
  // two calls changes nothing.
  getView()->runAction(DelayAction(allowClosing, kLongestWaitSeconds));
}

void GetFlowerPropMediator::onTouchMaskLayer() {
  if (_isClosable) close();
}

void GetFlowerPropMediator::onClickGoTo() {
  qelAudio::play("Se_Click_Open_1");
  // While the room is locked, a tip is shown and the popup stays open. This path doesn't wait for
  // _isClosable.
  if (const SystemKeeper::Unlock unlock = _systemKeeper->isUnlock("CollectionRoom"); !unlock)
    return void(dispatch(ShowTipEvent(unlock.tip)));
  dispatch(ViewEvent(EVT_PUSH_VIEW, "ExhibitionView", {},
                     Value::map({{"tabType", ExhibitionTabType::kFlower}, {"itemId", _itemId}})));
  close();
}
