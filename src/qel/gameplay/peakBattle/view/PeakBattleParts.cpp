#include "qel/gameplay/peakBattle/view/PeakBattleParts.h"

#include "engine/anim/Clip.h"
#include "engine/widgets/Widgets.h"
#include "foundation/Format.h"
#include "qel/base/text/Strings.h"

std::string PeakBattleParts::nameTier(const Value& tier) { return tier ? Strings::get(tier["Name"].text()) : ""; }

Ref<Clip> PeakBattleParts::createCup(const Value& tier, float scale) {
  const Ref<Clip> cup = Clip::create(StringFormat("dunk{}_dianfengjiangbei", tier["Index"].asInt(1)));
  cup->setScale(scale);
  return cup;
}

void PeakBattleParts::showScoreBar(Node* node, const Value& tier, int64_t score) {
  const int64_t next = tier["UpgradePoints"].asInt();
  node->setText("txt", next > 0 ? StringFormat("{}/{}", score, next) : std::to_string(score));
  node->child<Bar>("bar")->setPercent(next > 0 ? 100 * static_cast<float>(score) / static_cast<float>(next) : 100);
}

Clip* PeakBattleParts::playToEnd(Node* parent, std::string_view clipName) {
  const Ref<Clip> clip = Clip::create(clipName);
  clip->setName("clip");
  clip->setPosition(parent->getWidth() / 2, parent->getHeight() / 2);
  clip->addEndCallback([raw = clip.get()] { raw->stop(); });
  parent->addChild(clip);
  return clip.get();
}
