#include "qel/gameplay/contests/peakBattle/view/PeakBattleParts.h"

#include "engine/anim/Clip.h"
#include "engine/widgets/Widgets.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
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
  Clip* clip = ui::addClip(parent, clipName);
  clip->setName("clip");
  clip->addEndCallback([clip] { clip->stop(); });
  return clip;
}
