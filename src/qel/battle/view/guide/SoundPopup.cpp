#include "qel/battle/view/guide/SoundPopup.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/RichText.h"
#include "engine/widgets/Widgets.h"
#include "qel/assets/style/Fonts.h"
#include "qel/assets/style/Markup.h"
#include "qel/assets/style/TextEffects.h"
#include "qel/base/text/Strings.h"

namespace {

constexpr float kSoundPopupDarkness = 125, kSpeechWidth = 330, kSpeechSize = 22;
constexpr int kRestFrom = 15, kRestTo = 45;

}  // namespace

SoundPopup::SoundPopup() : GuideOverlay(kSoundPopupDarkness) {
  Ref<Clip> popup = Clip::create("bbdh_kaiqishengyin");
  popup->addFrameCallback(kRestTo, [weak = WeakRef<Clip>(popup)] {
    if (weak) weak->playFrom(kRestFrom);
  });

  auto title = make<Text>(Strings::get("OpenMusic_Text_2"), 30);
  GameStyle::setTitleTextEffect(title.get());
  popup->putInSlot("title", title);
  const std::string words = Strings::get("OpenMusic_Text_1", {{"fontName", DEFAULT_TTF_FONT}});
  auto description = GameStyle::createRichText(words, kSpeechWidth, kSpeechSize, Color::hex(0xe6edff));
  popup->putInSlot("desc", description);

  auto button = make<Button>("btn_blue.png");
  button->setName("btn_sure");
  button->setTitleText(Strings::get("NewbieGuide_Text_211"));
  GameStyle::setBlueBtnTextEffect(button.get());
  button->addTouchEventListener([this](Node*, TouchEventType type) {
    if (type == TouchEventType::kEnded) onConfirm();
  });
  popup->putInSlot("btn", button);
  put(popup, {getWidth() / 2, getHeight() / 2});
}
