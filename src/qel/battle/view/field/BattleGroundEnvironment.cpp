#include "qel/battle/view/field/BattleGroundEnvironment.h"

#include <algorithm>

#include "engine/anim/Clip.h"
#include "engine/nodes/Image.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/battle/view/BattleViewContext.h"
#include "qel/utils/qelAudio.h"

namespace {

// The place stands so much above the screen's middle that the farthest row, too, has ground under its feet.
constexpr float kRise = 44;

}  // namespace

BattleGroundEnvironment::BattleGroundEnvironment(Image* picture, Size screen, std::string_view backgroundId)
    : _picture(picture), _screen(screen) {
  _picture->setPosition(0, kRise);
  show(ConfigReader::getRecordById("Background", backgroundId));
}

BattleGroundEnvironment::~BattleGroundEnvironment() {
  if (_ambience) qelAudio::stop(*_ambience);
}

void BattleGroundEnvironment::respondExternalEvent(std::string_view event) {
  if (const Value& background = ConfigReader::getRecordById("Background", event))
    show(background);
  else if (_clip)
    _clip->playLabel(event);
}

void BattleGroundEnvironment::show(const Value& background) {
  if (!background["BackgroundPic"].text().empty()) _picture->setPicture(background["BackgroundPic"].text());
  _picture->setScale(
      std::max({1.f, _screen.width / _picture->getWidth(), (_screen.height + 2 * kRise) / _picture->getHeight()}));
  if (_ambience) qelAudio::stop(*std::exchange(_ambience, {}));
  if (const std::string_view sound = background["BackgroundSound"].text(); !sound.empty())
    _ambience = qelAudio::play(sound);
  if (_clip) std::exchange(_clip, nullptr)->removeFromParent();
  if (background["Anime"].text().empty()) return;
  _clip = Clip::create(background["Anime"].text(), kBattleClips);
  _clip->setPosition(_picture->getWidth() / 2, _picture->getHeight() / 2);
  _picture->addChild(_clip);
}
