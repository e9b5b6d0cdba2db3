#include "qel/gameplay/trade/shop/mintage/LuckyCatWidget.h"

#include <algorithm>

#include "engine/nodes/Actions.h"
#include "engine/nodes/RichText.h"
#include "engine/nodes/Text.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/style/Fonts.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/base/systems/RewardSystem.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/trade/shop/mintage/MintageArt.h"
#include "qel/utils/qelAudio.h"
#include "qel/utils/toast/ToastEvent.h"

namespace {

constexpr int kCatStandsFrame = 30, kCounterRestFrame = 100, kRainStartsFrame = 10, kRainEndFrame = 108;
constexpr int kCatSayings = 3;
constexpr int64_t kMostOnCounter = 999'999;

}  // namespace

void LuckyCatWidget::userInject() {
  auto* label = child<RichText>("txt_counter");
  label->setString(Strings::get("MintLucky_1", {{"fontName", DEFAULT_TTF_FONT}}));
  GameStyle::autoShrinkRichText(label, 170);
  ui::onTap(*this, child("btn_cat"), bind(&LuckyCatWidget::onClickCat));
  startAnimations();
  refreshView();
  startBubble();
}

void LuckyCatWidget::startAnimations() {
  const MintageArt art(_activity->getFlash());
  Clip* cat = art.addClip(child("figure"), {"enter"});
  cat->addFrameCallback(kCatStandsFrame, [cat] { cat->stop(); });
  _light = art.addClip(child("btn_cat"), {"btnCatLight", "btnLight"});

  _counter = art.addClip(child("counter"), {"rollNums"});
  _counter->addFrameCallback(kRainStartsFrame, whileAlive([this] {
                               _rain->setVisible(true);
                               _rain->playFrom(1);
                               qelAudio::play("Se_Effect_CoinRain");
                             }));
  _counter->addEndCallback(whileAlive([this] { _counter->playFrom(kCounterRestFrame); }));

  _rain = art.addClip(_rainPlace, {"goldDown"});
  _rain->stopAt(1);
  _rain->setVisible(false);
  _rain->addFrameCallback(kRainEndFrame, whileAlive([this] {
                            _rain->stopAt(1);
                            _rain->setVisible(false);
                            std::exchange(_onRainEnd, {})();
                          }));
}

void LuckyCatWidget::startBubble() {
  showNextSaying();
  child("bubble")->setOpacity(0);
  child("bubble")->runAction(
      act::repeatForever(act::sequence({act::fadeIn(0.3f), act::delay(3), act::fadeOut(0.3f),
                                        act::call(bind(&LuckyCatWidget::showNextSaying)), act::delay(3)})));
}

void LuckyCatWidget::showNextSaying() {
  _saying = _saying % kCatSayings + 1;
  setText("bubble.txt", describe("MintCatBubble_" + std::to_string(_saying)));
}

std::string LuckyCatWidget::describe(std::string_view textKey) const {
  return Strings::get(textKey, {{"costname", RewardSystem::getNameById(_activity->getCoinId())}});
}

void LuckyCatWidget::refreshView() {
  refreshCatButton();
  // Coins are about to rain. The counter's animation starts the rain, so it must run on.
  if (_onRainEnd) return;
  setCatNum();
  _counter->stopAt(kCounterRestFrame);
}

void LuckyCatWidget::setCatNum() {
  _counter->stopAt(1);
  const std::string digits = StringFormat("{:06}", std::min(_activity->getWealthyCatMintageNum(), kMostOnCounter));
  for (size_t i = 0; i < digits.size(); ++i) {
    const Ref<Node> digit = ui::copyOf(child("clone_digit"), "digit");
    static_cast<Text*>(digit.get())->setString(digits.substr(i, 1));
    const std::string slot = "num" + std::to_string(i + 1);
    _counter->emptySlot(slot);
    _counter->putInSlot(slot, digit);
  }
}

void LuckyCatWidget::refreshCatButton() {
  child("btn_cat")->setGray(_activity->hasCatRainedToday());
  _light->setVisible(!_activity->hasCatRainedToday());
}

void LuckyCatWidget::onClickCat() {
  if (_activity->hasCatRainedToday())
    dispatch(ShowTipEvent(describe("LuckyCat_Tips_1")));
  else if (!_activity->holdsCoin())
    ui::toast(*this, "LuckyCat_Tips_2");
  else
    _activitySystem->requestDoActivity(_activity->getId(), Value::map({{"doActivityType", MintageRules::kCat}}));
}

void LuckyCatWidget::letCoinsRain(Callback<void()> onEnd) {
  _onRainEnd = std::move(onEnd);
  setCatNum();
  _counter->playFrom(1);
  refreshCatButton();
}
