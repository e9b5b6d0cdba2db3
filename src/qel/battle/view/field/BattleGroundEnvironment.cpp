#include "qel/battle/view/field/BattleGroundEnvironment.h"

#include <algorithm>

#include "engine/anim/Clip.h"
#include "engine/nodes/Image.h"
#include "engine/stage/Stage.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/battle/view/BattleViewContext.h"
#include "qel/utils/qelAudio.h"

namespace {

// How far the place is moved up from the screen's middle, in points, so that the farthest row too has ground under its
// feet.
constexpr float kRise = 44;

void coverScreen(Image& picture) {
  const Size window = Stage::getWindowSize();
  picture.setScale(
      std::max({1.f, window.width / picture.getWidth(), (window.height + 2 * kRise) / picture.getHeight()}));
}

}  // namespace

BattleGroundEnvironment::BattleGroundEnvironment(Image* picture, std::string_view backgroundId) : _picture(picture) {
  _picture->setPosition(0, kRise);
  Stage::followShape(*_picture, [picture] { coverScreen(*picture); });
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
  coverScreen(*_picture);
  if (_ambience) qelAudio::stop(*std::exchange(_ambience, {}));
  if (const std::string_view sound = background["BackgroundSound"].text(); !sound.empty())
    _ambience = qelAudio::play(sound);
  if (_clip) std::exchange(_clip, nullptr)->removeFromParent();
  if (background["Anime"].text().empty()) return;
  _clip = Clip::create(background["Anime"].text(), kBattleClips);
  _clip->setPosition(_picture->getWidth() / 2, _picture->getHeight() / 2);
  _picture->addChild(_clip);
}
